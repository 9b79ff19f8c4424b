using Engine;
using Engine.Drawing;
using Kestrune;

namespace Tests.Client;

/// <summary>Steering the hero by touch and by keys, in the whole game.</summary>
public sealed class SteeringTests : PlayTest
{
    static Battle Battle => Battle.Instance;
    static BattleUnit Hero => Battle.GetBattleUnit(BattleUnit.HeroSide, 0)!;

    [Fact]
    public void A_finger_or_the_keys_lead_the_hero_away_and_it_fights_on_when_let_go()
    {
        EnterAndListen();
        Until(static () => Battle.InBattle && Hero.State == CreatureState.ATTACK, "the first blow");

        var (place, dealt) = (Hero.getCenterPos().X, Hero.TotalAttackDamage);
        Game.Input.Press(new(600, 600));
        Game.Input.Move(new(520, 600));
        Until(() => Hero.getCenterPos().X < place - 1, "the way back by finger");
        Game.Input.Release(new(520, 600));
        Game.Input.Direction = -1;
        Until(() => Hero.getCenterPos().X <= Battle.MapLeft + 0.01f, "the way back by keys");
        Seconds(0.5f);
        Assert.Equal(Battle.MapLeft, Hero.getCenterPos().X, precision: 2);

        Game.Input.Direction = 0;
        Until(() => !Battle.InBattle || Hero.TotalAttackDamage > dealt, "the next blow");
    }

    [Fact]
    public void The_background_scrolls_during_a_fight_in_the_tower()
    {
        EnterAgain();
        BattleGround.Arm(3000, 3000);
        Battle.ChallengeBoss(BattleContentsType.TOWER, 13001);
        Until(static () => Battle.InBattle && Battle.BattleContentsType == BattleContentsType.TOWER, "the tower");
        var (near, mid) = (Game.Scenes.Find("Near")!.LocalPosition, Game.Scenes.Find("Mid")!.LocalPosition);
        Until(static () => Battle.NumberOfMonsterKills > 12, "a dozen", 40);

        Assert.Equal(0, Hero.getCenterPos().X, precision: 1);
        // The ground moves exactly as far as the monsters on it.
        var pixels = Page.FieldPixels / Game.Scenes.Find("Land")!.LocalScale.X;
        var way = Battle.Earth.LocalPosition.X * pixels;
        Assert.InRange(way, -1000, -300);
        Assert.Equal(near.X + way, Game.Scenes.Find("Near")!.LocalPosition.X, 0.1f);
        Assert.Equal(mid.X + way * 0.4f, Game.Scenes.Find("Mid")!.LocalPosition.X, 0.1f);

        Battle.GoLeagueBattle(0);
        Until(static () => Battle.BattleContentsType == BattleContentsType.LEAGUE, "the league");
        Step();
        Assert.Equal(near, Game.Scenes.Find("Near")!.LocalPosition);
        Battle.Shake(0.05f);
        Step();
        Assert.Equal(near.X + 0.05f * pixels, Game.Scenes.Find("Near")!.LocalPosition.X, 0.01f);
    }
}
