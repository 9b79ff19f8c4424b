using Engine;
using Engine.Platform;

namespace Tests.Engine;

public sealed class PlatformTests : GameTest, IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly List<string> seen = [];

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData(false, false, false, "seen closed")]
    [InlineData(true, false, false, "no advertisement")]
    [InlineData(false, true, false, "the advertisement is broken")]
    [InlineData(false, false, true, "closed")]
    public void An_advertisement_is_seen_or_says_why_not(bool none, bool broken, bool unseen, string expected)
    {
        var ads = new LocalAds { HasNone = none, ShowsNone = broken, CountsNone = unseen };
        Start(new GameSetup { Content = "", Assets = "", Platform = new() { Ads = ads } });
        ads.Load("reward", (advert, why) =>
        {
            if (advert == null)
            {
                seen.Add(why);
                return;
            }

            advert.Seen += () => seen.Add("seen");
            advert.Closed += () => seen.Add("closed");
            advert.Failed += seen.Add;
            advert.Show();
            advert.Show();
        });
        Assert.Empty(seen);
        Step(2);
        Assert.Equal(expected, string.Join(' ', seen));
    }

    [Theory]
    [InlineData("ko_KR.UTF-8", "ko KR")]
    [InlineData("ja_JP", "ja JP")]
    [InlineData("zh_Hant-TW", "zh-Hant TW")]
    [InlineData("zh-Hant", "zh-Hant US")]
    [InlineData("zh_CN", "zh-Hans CN")]
    [InlineData("C", "en US")]
    [InlineData("", "en US")]
    public void The_system_tells_language_and_region(string locale, string expected) =>
        Assert.Equal(expected, $"{DeviceInfo.Parse(locale).Language} {DeviceInfo.Parse(locale).Region}");

    [Fact]
    public void The_cloud_keeps_files_for_those_who_are_signed_in_and_online()
    {
        var cloud = new CloudFolder { RefusesSignIn = true };
        Start(new GameSetup { Content = "", Assets = "", Data = folder, Platform = new() { Account = cloud } });
        Do();
        cloud.RefusesSignIn = false;
        Do();
        cloud.IsOffline = true;
        Do();
        Assert.Equal(["signed in: False", "kept: False", "opened: False ", "signed in: True", "kept: True", "opened: True 7",
            "signed in: True", "kept: False", "opened: False "], seen);
        cloud.SignOut();
        Assert.Null(cloud.Credential);

        void Do()
        {
            cloud.SignIn(done => seen.Add($"signed in: {done}"));
            cloud.Write("a", [7], done => seen.Add($"kept: {done}"));
            cloud.Read("a", (opened, content) => seen.Add($"opened: {opened} {content?[0]}"));
            Step();
        }
    }
}
