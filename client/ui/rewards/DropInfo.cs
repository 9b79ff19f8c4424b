using Engine.Tweens;

namespace Kestrune;

/// <summary>Shows something that was just received, and disappears by itself.</summary>
public abstract class DropInfo : Component
{
    protected const float Seconds = 2.5f;

    protected override void FirstFrame() => SoundManager.Instance.PlaySFX("SOUND_EFFECT_GET_ITEM");

    protected void PassBy()
    {
        new Sequence()
            .Swell(Node, 1.3f, 0.12f)
            .Wait(1.2f)
            .Append(Get<Group>()!.FadeTo(0, 0.5f))
            .Play(this);
        Node.Destroy(Seconds);
    }
}

/// <summary>Shows received items of the type GROCERY.</summary>
public sealed class ItemDropInfo : DropInfo
{
    Image icon = null!;
    Text nameText = null!;

    public void Show(int id, int count)
    {
        icon.Sprite = DataGame.Instance.GetItemIconSprite(ItemType.GROCERY, id);
        nameText.Value = $"{DataText.Instance.GetTextValue("TEXT_GETTING_ITEM", DataGame.Instance.GetItemName(ItemType.GROCERY, id))} (x{count})";
        PassBy();
    }
}
