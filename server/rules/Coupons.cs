using GameStruct;
using static GameStruct.ItemType;

namespace Server.Rules;

/// <summary>Coupon codes that players enter. Each account can use a code once.</summary>
sealed class Coupons(World world)
{
    static readonly (string Code, DateTime From, DateTime Until, RewardData Reward)[] All =
    [
        ("WELCOME", DateTime.MinValue, DateTime.MaxValue, new() { ItemType = DIAMOND, Value = 1000 }),
        ("SARDOVE", DateTime.MinValue, DateTime.MaxValue, new() { ItemType = GOLD, Value = 100_000 }),
        ("FIRSTDAY", DateTime.MinValue, new(2026, 1, 1), new() { ItemType = DIAMOND, Value = 500 }),
        ("JUBILEE", new(2036, 1, 1), DateTime.MaxValue, new() { ItemType = DIAMOND, Value = 10_000 }),
    ];

    public PACKET_RESULT Use(Player player, InstantCouponUseReqPacket request)
    {
        var code = request.Code?.Trim().ToUpperInvariant();
        var (known, from, until, reward) = Array.Find(All, coupon => coupon.Code == code);
        if (known == null)
            return PACKET_RESULT.INSTANTCOUPON_INVALID_DATA;
        if (world.Now < from)
            return PACKET_RESULT.INSTANTCOUPON_TOO_EARLY;
        if (world.Now >= until)
            return PACKET_RESULT.INSTANTCOUPON_EXPIRED;
        if (!world.Ledger.UseCoupon(player.Account.UserNo, known))
            return PACKET_RESULT.INSTANTCOUPON_ALREADY_USED;
        player.Send(new InstantCouponUseSuccessResPacket { Reward = reward });
        return PACKET_RESULT.SUCCESS;
    }
}
