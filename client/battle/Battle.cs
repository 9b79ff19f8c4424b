using Engine.Tweens;

namespace Kestrune;

/// <summary>The battle, as the rules of the player know it: they tell it what was won, and ask it to enter contents.</summary>
public sealed partial class Battle : SingletonObject<Battle>
{
    const int RankerChallengeSetting = 8;

    BattleContentsType reservedBattleContentsType;
    int battleId;

    public delegate void ItemDropHandler(ItemType type, int dataId, double value);

    /// <summary>Every single gain, for the list beside the battle.</summary>
    public static event ItemDropHandler? ItemDropEvent;

    /// <summary>On, a won league battle moves the player up; off, it drops items.</summary>
    public bool RankerChallenge { get; set; }

    /// <summary>In world units a second.</summary>
    public float CharacterMoveSpeed { get; set; }

    /// <summary>What is entered next.</summary>
    public (BattleContentsType Type, int BattleId) Reserved => (reservedBattleContentsType, battleId);

    public override void PreInit() { }
    public override void Init() { }
    public override void Release() { }

    public void ChallengeBoss(BattleContentsType type, int battleId)
    {
        if (type != reservedBattleContentsType)
            (reservedBattleContentsType, this.battleId) = (type, battleId);
    }

    public void AddDropInfo(ItemType type, int dataId, double value) => ItemDropEvent?.Invoke(type, dataId, value);

    /// <summary>Lets a diamond or a piece of equipment hop over the field.</summary>
    public void ItemDropEffect(RewardData reward)
    {
        var label = reward.ItemType switch { ItemType.DIAMOND => "Items/Diamond", ItemType.EQUIPMENT => "Items/Equipment", _ => null };
        if (label == null || ObjectPool.Instance.GetObject(label, Node, true) is not { } item)
            return;

        item.LocalPosition = default;
        var picture = item.Get<Image>()!;
        picture.Color = Color.White;
        if (reward.ItemType == ItemType.EQUIPMENT)
            picture.Sprite = DataGame.Instance.GetItemIconSprite(reward.ItemType, reward.DataId);
        var flight = new Sequence().Append(item.JumpTo(new(Between16And18(), 0.3f, 0), Between16And18(), 2, 1)).Wait(1.2f).Append(picture.FadeTo(0, 0.5f));
        if (reward.ItemType == ItemType.DIAMOND)
            flight.CallAt(1, () => Popup.TextNotify($"+{reward.Value}", item.WorldPosition + new Vector3(0, 0.65f, 0)));
        flight.Play();
        ObjectPool.Instance.ReleaseObject(item, 3);

        static float Between16And18() => 1.6f + Game.Random.NextSingle() * 0.2f;
    }

    /// <summary>The battle goes with its scene.</summary>
    protected override void FirstFrame() => RankerChallenge = DataGame.Instance.ClientStoredData.ReservedBoolValues[RankerChallengeSetting];
}
