using Engine.Tweens;

namespace Kestrune;

/// <summary>Holds up some groceries that have just been received, and is gone soon.</summary>
public sealed class ItemDropInfo : Component
{
    const float Seconds = 2.5f;

    Image icon = null!;
    Text nameText = null!;
    Sequence? seq;

    public void Show(int id, int count)
    {
        icon.Sprite = DataGame.Instance.GetItemIconSprite(ItemType.GROCERY, id);
        nameText.Value = $"{DataText.Instance.GetTextValue("TEXT_GETTING_ITEM", DataGame.Instance.GetItemName(ItemType.GROCERY, id))} (x{count})";
        seq = new Sequence()
            .Swell(Node, 1.3f, 0.12f)
            .Wait(1.2f)
            .Append(Get<Group>()!.FadeTo(0, 0.5f))
            .Play();
        Node.Destroy(Seconds);
    }

    protected override void FirstFrame() => SoundManager.Instance.PlaySFX("SOUND_EFFECT_GET_ITEM");
    protected override void Hidden() => seq?.Kill();
}
