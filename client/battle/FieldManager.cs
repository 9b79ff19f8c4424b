namespace Kestrune;

/// <summary>The game scene: the league's land, the hero on it in what the player wears, and the way to the settings.</summary>
public sealed class FieldManager : Component
{
    Image far = null!;
    Image mid = null!;
    Image near = null!;
    RigView hero = null!;
    Text league = null!;
    Text playerName = null!;
    Button settings = null!;
    SettingPopup settingPopup = null!;

    protected override void FirstFrame()
    {
        Popup.SetCanvas();
        var data = DataGame.Instance;
        var current = data.CommonData.GetLeagueByDataId(Math.Max(1, Player.Instance.UserProperty.CurrentLeagueNo));
        var map = data.CommonData.GetMapData(current?.MapId ?? 1);
        (far.Sprite, mid.Sprite, near.Sprite) = (Layer(map, 0), Layer(map, 1), Layer(map, 2));
        league.Value = data.GetLeagueName(current?.DataId ?? 1);
        SoundManager.Instance.PlayBGM(map.SoundName ?? "");
        settings.Clicked += () =>
        {
            settingPopup.Node.ActiveSelf = true;
            SoundManager.Instance.PlaySFX("SOUND_SFX_BUTTON");
        };

        Player.NicknameChangedEvent += ShowName;
        ShowName();
        Wardrobe.Dress(hero, Player.Instance.Storage);
    }

    protected override void Frame()
    {
        Popup.Process();
        if (Game.Input.BackPressed && PopupManager.Instance.GetPopupCount() > 0)
            PopupManager.Instance.ClosePopup();
    }

    protected override void Destroyed() => Player.NicknameChangedEvent -= ShowName;

    void ShowName() => playerName.Value = Player.Instance.UserName;

    static Sprite? Layer(in MapData map, int index) =>
        Game.Pictures.Find(map.AtlasName ?? "", map.BackgroundImageList?.ElementAtOrDefault(index) ?? "");
}
