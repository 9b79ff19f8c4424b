namespace Kestrune;

/// <summary>Announces a buff for the whole server and the player who gave it. Disappears by itself.</summary>
public sealed class PremiumBuffPopup : Component
{
    const int UsualBuff = 111;
    const float Seconds = 3;

    Text title = null!;
    Text desc = null!;
    RigView angelAnimator = null!;

    public void SetData(int dataId, string userName)
    {
        Node.Destroy(Seconds);
        angelAnimator.Completed += _ => angelAnimator.Play("Idle");
        angelAnimator.Play("Cast");
        if (DataGame.Instance.CommonData.GetPremiumBuffData(dataId > 0 ? dataId : UsualBuff) is not { } buff)
            return;

        var (texts, benefit) = (DataText.Instance, (int)buff.AbilityList.FirstOrDefault().Value / 100.0);
        title.Value = texts.GetTextValue(buff.NameAlias, userName);
        desc.Value = dataId > 0
            ? texts.GetTextValue(buff.DescAlias, buff.Duration, benefit)
            : texts.GetTextValue("DESC_FEVER_BENEFITS", benefit, DataServer.Show(Player.Instance.PremiumBuffExpiredTime));
    }
}
