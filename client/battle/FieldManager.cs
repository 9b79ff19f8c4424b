namespace Kestrune;

/// <summary>The game scene: the land that is fought on, and the screens over it.</summary>
public sealed class FieldManager : Component
{
    Picture far = null!;
    Picture mid = null!;
    Picture near = null!;
    UIWorld uiWorld = null!;
    CanvasMain canvasMain = null!;
    Node dialogue = null!;
    int shown;

    protected override void FirstFrame()
    {
        Popup.SetCanvas();
        ShowMap(DataGame.Instance.CommonData.GetLeagueByDataId(Math.Max(1, Player.Instance.UserProperty.CurrentLeagueNo))?.MapId ?? 1);
        Battle.BattleChangedEvent += ShowLeague;
        uiWorld.Init();
        canvasMain.Init();
        dialogue.ActiveSelf = !DialoguePopup.WasSeen;
    }

    protected override void Destroyed() => Battle.BattleChangedEvent -= ShowLeague;

    void ShowLeague(BattleContentsType type) => ShowMap(Battle.Instance.MapId);

    void ShowMap(int id)
    {
        if (id == shown)
            return;

        shown = id;
        var map = DataGame.Instance.CommonData.GetMapData(id);
        (far.Sprite, mid.Sprite, near.Sprite) = (Layer(map, 0), Layer(map, 1), Layer(map, 2));
        SoundManager.Instance.PlayBGM(map.SoundName ?? "");
    }

    static Sprite? Layer(in MapData map, int index) =>
        Game.Pictures.Find(map.AtlasName ?? "", map.BackgroundImageList?.ElementAtOrDefault(index) ?? "");
}
