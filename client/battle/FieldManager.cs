namespace Kestrune;

/// <summary>The game scene: shows the map of the fight and initialises the screens above it.</summary>
public sealed class FieldManager : Component
{
    Image sky = null!;
    Picture far = null!;
    Picture mid = null!;
    Picture near = null!;
    Picture[] clouds = [];
    UIWorld uiWorld = null!;
    CanvasMain canvasMain = null!;
    Node dialogue = null!;
    CanvasPrologue prologue = null!;
    int shown;

    protected override void FirstFrame()
    {
        Popup.SetCanvas();
        var tables = DataGame.Instance.CommonData;
        ShowMap(tables.GetLeagueByDataId(Math.Max(1, Player.Instance.UserProperty.CurrentLeagueNo))?.MapId ?? 1);
        // From the first fight on the main screen chooses the music.
        SoundManager.Instance.PlayBGM(tables.GetMapData(shown).SoundName ?? "");
        Battle.BattleChangedEvent += ShowLeague;
        uiWorld.Init();
        canvasMain.Init();
        if (!DialoguePopup.WasSeen)
            StartRoutine(Greet());
    }

    protected override void Destroyed() => Battle.BattleChangedEvent -= ShowLeague;

    IEnumerator<Wait> Greet()
    {
        prologue.Node.ActiveSelf = true;
        yield return Wait.Until(() => prologue.finished);
        dialogue.ActiveSelf = true;
    }

    void ShowLeague(BattleContentsType type) => ShowMap(Battle.Instance.MapId);

    void ShowMap(int id)
    {
        if (id == shown)
            return;

        shown = id;
        var map = DataGame.Instance.CommonData.GetMapData(id);
        (far.Sprite, mid.Sprite, near.Sprite) = (Layer(map, 0), Layer(map, 1), Layer(map, 2));
        sky.Sprite = Layer(map, 4);
        foreach (var cloud in clouds)
            cloud.Sprite = Layer(map, 3);
    }

    static Sprite? Layer(in MapData map, int index) =>
        Game.Pictures.Find(map.AtlasName ?? "", map.BackgroundImageList?.ElementAtOrDefault(index) ?? "");
}
