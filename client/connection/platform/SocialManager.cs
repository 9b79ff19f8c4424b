using System.Text;

namespace Kestrune;

/// <summary>The player's account with the platform: signing in, and saving the settings in its cloud.</summary>
public sealed partial class SocialManager : SingletonObject<SocialManager>
{
    const string fileName = "QVData.bin";

    public override void PreInit() { }
    public override void Init() { }
    public override void Release() { }

    public static bool IsSignIn() => Game.Platform.Account.IsSignedIn;

    /// <param name="after">Always called, with true if the player is signed in.</param>
    public void SignInGPGS(Action<bool> after)
    {
        if (IsSignIn())
        {
            Authenticate(after);
            return;
        }

        Game.Platform.Account.SignIn(success =>
        {
            Game.Log($"SignInGPGS, success:{success}");
            if (success)
                Authenticate(after);
            else
                after(false);
        });
    }

    public void SignInPlatform(Action<bool> after) => SignInGPGS(after);

    public static void SignOut() => Game.Platform.Account.SignOut();

    public void SaveDataIntoPlatformCloud(Action? success, Action? fail) => SaveDataIntoGoogleCloud(success, fail);

    public void SaveDataIntoGoogleCloud(Action? success, Action? fail)
    {
        if (!Begin(fail))
            return;

        Game.Log("execute save function");
        try
        {
            Game.Platform.Account.Write(fileName, Encoding.UTF8.GetBytes(Game.Store.Text), saved =>
            {
                Game.Log("execute save commitupdate");
                Game.Log(saved ? "SavedGameRequestStatus : 1, execute save success callback" : "SavedGameRequestStats : 0");
                End(saved, success, fail);
            });
        }
        catch (Exception e)
        {
            Game.Log($"fail SaveGameData: {e.Message}");
            End(false, success, fail);
        }
    }

    public void LoadDataFromPlatformCloud(Action? success, Action? fail) => LoadDataFromGoogleCloud(success, fail);

    /// <summary>If nothing was ever saved in the cloud, this succeeds and changes nothing.</summary>
    public void LoadDataFromGoogleCloud(Action? success, Action? fail)
    {
        if (!Begin(fail))
            return;

        Game.Platform.Account.Read(fileName, (opened, content) =>
        {
            Game.Log("execute load function");
            // The content is not logged, as whoever has the account's id can log in.
            Game.Log(!opened ? "SavedGameRequestStats : 0" : $"execute load data : {(content == null ? "data is null" : $"{content.Length} bytes")}");
            End(opened && (content == null || TakeOver(content)), success, fail);
        });
    }

    protected override void Frame()
    {
        if (!IsInitialized && FirebaseCrashInit.Instance?.IsInitialized == true && AdMobManager.Instance?.IsInitialized == true)
            IsInitialized = true;
    }

    // The result of the authentication is only logged. The game continues without waiting for it.
    static void Authenticate(Action<bool> after)
    {
        try
        {
            Game.Platform.Authentication.SignIn(Game.Platform.Account.Credential ?? "", static userId =>
            {
                Game.Log("SignInWithCredentialAsync 1");
                if (userId != null)
                    Game.Log("SignInWithCredentialAsync 2");
            });
        }
        catch (Exception e)
        {
            Game.Log($"error: {e.Message}");
        }

        Game.Log("AuthenticateFirebase finished");
        after(true);
    }

    static bool Begin(Action? fail)
    {
        NetworkManager.Instance.Loading(IsSignIn());
        if (!IsSignIn())
            fail?.Invoke();
        return IsSignIn();
    }

    static void End(bool done, Action? success, Action? fail)
    {
        NetworkManager.Instance.Loading(false);
        (done ? success : fail)?.Invoke();
    }

    // Content without settings must not replace the local ones. An older copy must not make a weekly gift available again that was already taken.
    static bool TakeOver(byte[] content)
    {
        var giftTaken = DataGame.Instance.ClientStoredData.WeeklyGiftTaken;
        if (!Game.Store.Restore<ClientStoredData>(content, DataGame.ClientData))
            return false;

        DataGame.Instance.LoadClientStoredData();
        var settings = DataGame.Instance.ClientStoredData;
        (settings.ReviewOk, settings.ReviewShowingCount) = (true, ClientStoredData.MAX_REVIEW_SHOWING_COUNT);
        if (settings.WeeklyGiftTaken < giftTaken)
            settings.WeeklyGiftTaken = giftTaken;
        DataGame.Instance.SaveClientStoredData();
        return true;
    }
}
