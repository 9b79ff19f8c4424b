using GameStruct;

namespace Tests.Model;

public sealed class BattleParameterTests
{
    [Fact]
    public void The_text_of_battle_values_rounds_halves_up_and_keeps_the_decimals_of_defence_and_penetration()
    {
        var unit = new BattleParameter
        {
            Hp = 2500.5,
            CriticalProb = 2500,
            CriticalDamage = 1.5,
            SkillDamage = 0.2,
            Defense = 0.25,
            Penetration = 0.1,
        };
        Assert.Equal("hp:2,501, dmg:0, criProb:2,500, criDmg:2, skillDmg:0, attackSpeed:0, defense:0.25, pen:0.1",
            unit.ToString());
    }
}
