using Engine.Effects;
using Engine.Tweens;

namespace Kestrune;

/// <summary>Shows the race and its result. The prize is paid when the button is pressed.</summary>
public sealed partial class MonsterRacePopup : PopupBase
{
    const float ReadySeconds = 0.8f, ShakeSeconds = 0.3f;
    const int Spectators = 11, Faces = 700;

    LandView mapImg = null!;
    Node crowd = null!;
    Node startText = null!;
    Racer[] monsters = [];
    Node[] ownLanes = [];
    RacePrize[] prizes = [];
    Text[] monsterRankTexts = [];
    Image[] monsterRankImgs = [];
    Node resultFrame = null!;
    Text rewardValue = null!;
    Button confirmBtn = null!;
    MonsterRace? race;
    bool _gameStart;
    int _rankIdx;

    static MonsterRaceInfo Info => Player.Instance.MonsterRaceInfo;

    public void ReadyToRace()
    {
        var tables = DataGame.Instance.CommonData;
        Node.ActiveSelf = true;
        var runners = Info.MonsterIdList.Select(id => tables.GetMonsterRaceData(id)!);
        race = new(runners.Select(static runner => (runner, Player.Instance.GetMapBonus(runner))), Game.Random);
        mapImg.Land = tables.GetMapData(Info.MapId).PrefabName;
        (resultFrame.ActiveSelf, startText.ActiveSelf) = (false, true);
        new Sequence().Append(startText.ScaleTo(1.3f, 0.1f).With(Ease.InQuad)).Append(startText.ScaleTo(1, 0.2f).With(Ease.OutQuad)).Play(this);
        for (var lane = 0; lane < monsters.Length; lane++)
        {
            ownLanes[lane].ActiveSelf = lane == Info.SelectedIndex;
            monsters[lane].Show(race.Lanes[lane].Data.MonsterImg, ownLanes[lane].ActiveSelf);
            var sway = monsters[lane].Figure.ShakeAngles(new(0, 15, 0), 10, ShakeSeconds).With(Ease.InOutSine);
            new Sequence().Append(sway).Loop(swinging: true).Play(this);
        }

        Move();
        StartRoutine(Begin());
    }

    protected override void Built()
    {
        Buttons.On(confirmBtn, getReward);
        for (var i = 0; i < prizes.Length; i++)
        {
            prizes[i].Show(i + 1);
            monsterRankTexts[i].Value = DataText.Instance.GetTextValue("TEXT_RANK", i + 1);
        }

        while (crowd.Children.Count < Spectators)
            Game.Layouts.Copy(crowd.Children[0]);
        foreach (var spectator in crowd.Children)
            spectator.Get<Image>()!.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_Follower", $"follower_{Game.Random.Next(Faces)}");
    }

    protected override void Frame()
    {
        if (!_gameStart)
            return;

        race!.Run(Game.Time.Delta);
        Move();
        if (race.IsOver)
            finishRace();
    }

    // Closing the popup ends the race, and the bet is lost.
    protected override void Hidden() => _gameStart = false;

    IEnumerator<Wait> Begin()
    {
        yield return Wait.Seconds(ReadySeconds);
        startText.ActiveSelf = false;
        _gameStart = true;
    }

    void Move()
    {
        for (var lane = 0; lane < monsters.Length; lane++)
            monsters[lane].Run(race!.PlaceOf(lane), race.Lanes[lane].IsFrightened);
    }

    void finishRace()
    {
        (_gameStart, resultFrame.ActiveSelf) = (false, true);
        var places = race!.Places.ToList();
        for (var place = 0; place < places.Count; place++)
            monsterRankImgs[place].Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_Boss", race.Lanes[places[place]].Data.MonsterImg);
        _rankIdx = places.IndexOf(Info.SelectedIndex);
        rewardValue.Value = Player.Instance.GetMonsterRacePrize(_rankIdx + 1).ToMoneyString();
    }

    void getReward()
    {
        Player.Instance.GiveMonsterRaceReward(_rankIdx + 1);
        Hide();
    }
}

/// <summary>A running monster, with signs for being frightened and for the player's bet.</summary>
public sealed class Racer : Component
{
    MonsterView monster = null!;
    Node breakdown = null!;
    Node chosen = null!;
    Particles dust = null!;

    public Node Figure => monster.Node;

    public void Show(string look, bool isChosen) => (monster.Look, chosen.ActiveSelf) = (look, isChosen);

    public void Run(float place, bool isFrightened)
    {
        Node.LocalPosition = Node.LocalPosition with { X = place };
        if (breakdown.ActiveSelf == isFrightened)
            return;

        breakdown.ActiveSelf = isFrightened;
        dust.Node.ActiveSelf = !isFrightened;
        monster.Clip = isFrightened ? "Idle" : "Walk";
    }
}
