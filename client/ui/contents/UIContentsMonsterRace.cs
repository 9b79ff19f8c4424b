using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>Shows the three monsters of the next race, lets the player bet on one, and starts the race.</summary>
public sealed class UIContentsMonsterRace : StatePanel
{
    LandView mapImg = null!;
    MonsterView[] monsterImgs = [];
    RacerRow[] objList = [];
    RacePrize[] prizes = [];
    Button startBtn = null!;
    Text leftQuota = null!;
    MonsterRacePopup monsterRacePopup = null!;

    protected override PropertySyncType[] Reads => [CONTENT_QUOTA];

    static MonsterRaceInfo Race => Player.Instance.MonsterRaceInfo;

    protected override void Built()
    {
        Player.MonsterRaceChangedEvent += Redraw;
        Buttons.On(startBtn, startRace);
        for (var i = 0; i < objList.Length; i++)
        {
            var lane = i;
            Buttons.On(objList[lane].SelectBtn, () => selectMonster(lane));
            prizes[lane].Show(lane + 1);
        }
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Player.MonsterRaceChangedEvent -= Redraw;
    }

    protected override void updateItemList()
    {
        leftQuota.Value = $"{new Quota(ContentQuotaType.MONSTER_RACE)}";
        updateMonsterInfo();
    }

    void updateMonsterInfo()
    {
        Player.Instance.CreateMonsterRaceInfo();
        mapImg.Land = Tables.GetMapData(Race.MapId).PrefabName;
        startBtn.Interactable = Race.SelectedIndex >= 0;
        for (var lane = 0; lane < Race.MonsterIdList.Count; lane++)
        {
            var runner = Tables.GetMonsterRaceData(Race.MonsterIdList[lane])!;
            monsterImgs[lane].Look = runner.MonsterImg;
            objList[lane].Show(runner, Player.Instance.GetMapBonus(runner), lane == Race.SelectedIndex);
        }
    }

    void selectMonster(int lane)
    {
        if (Player.Instance.BetOnMonster(lane))
            Redraw();
    }

    void startRace()
    {
        if (Player.Instance.StartMonsterRace())
            monsterRacePopup.ReadyToRace();
    }
}

/// <summary>A monster that one may bet on.</summary>
public sealed class RacerRow : Component
{
    Image monsterImg = null!;
    Text monserName = null!;
    Text speed = null!;
    Text mental = null!;
    Text mapBonus = null!;
    Button selectBtn = null!;

    public Button SelectBtn => selectBtn;

    public void Show(MonsterRaceData runner, int bonus, bool isChosen)
    {
        var texts = DataText.Instance;
        monsterImg.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_Boss", runner.MonsterImg);
        monserName.Value = texts.GetText(DataGame.Instance.CommonData.GetCreature(runner.MonsterId).NameAlias);
        speed.Value = texts.GetTextValue("TEXT_SPEED", runner.Speed);
        mental.Value = texts.GetTextValue("TEXT_MENTAL", runner.Mental);
        mapBonus.Value = texts.GetTextValue("TEXT_MAP_BONUS", bonus);
        selectBtn.Interactable = !isChosen;
    }
}

/// <summary>What a place in the race brings.</summary>
public sealed class RacePrize : Component
{
    Text place = null!;
    Text value = null!;

    public void Show(int rank)
    {
        place.Value = DataText.Instance.GetTextValue("TEXT_RANK_REWARD", rank);
        value.Value = $"x{Player.Instance.GetMonsterRacePrize(rank)}";
    }
}
