using Engine.Tweens;

namespace Kestrune;

/// <summary>The items that drop during a fight.</summary>
public sealed partial class Battle
{
    public delegate void ItemDropHandler(ItemType type, int dataId, double value);

    /// <summary>Raised for each single gain of a fight.</summary>
    public static event ItemDropHandler? ItemDropEvent;

    public void AddDropInfo(ItemType type, int dataId, double value) => ItemDropEvent?.Invoke(type, dataId, value);

    /// <summary>Lets a dropped diamond or piece of equipment jump off the defeated enemy. Other rewards are not shown.</summary>
    public void ItemDropEffect(RewardData reward)
    {
        var label = reward.ItemType switch { ItemType.DIAMOND => "Items/Diamond", ItemType.EQUIPMENT => "Items/Equipment", _ => null };
        if (label == null || ObjectPool.Instance.GetObject(label, Node, true) is not { } item)
            return;

        item.WorldPosition = GetBattleUnit(BattleUnit.EnemySide, 0)?.getCenterPos() ?? default;
        var picture = item.Get<Image>()!;
        picture.Color = Color.White;
        if (reward.ItemType == ItemType.EQUIPMENT)
            picture.Sprite = DataGame.Instance.GetItemIconSprite(reward.ItemType, reward.DataId);
        var goal = item.LocalPosition + new Vector3(Between16And18(), 0.3f, 0);
        var flight = new Sequence().Append(item.JumpTo(goal, Between16And18(), 2, 1)).Wait(1.2f).Append(picture.FadeTo(0, 0.5f));
        if (reward.ItemType == ItemType.DIAMOND)
        {
            flight.CallAt(1, () => Popup.TextNotify($"+{reward.Value}", item.WorldPosition + new Vector3(0, 0.65f, 0)));
            flight.CallAt(2.2f, () => Spoils.TakeDiamond(item.WorldPosition));
        }

        flight.Play();
        ObjectPool.Instance.ReleaseObject(item, 3);

        static float Between16And18() => 1.6f + Game.Random.NextSingle() * 0.2f;
    }
}
