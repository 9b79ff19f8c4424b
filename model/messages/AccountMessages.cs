using static PROTOCOL;

namespace GameStruct;

[Serializable, Message(INSTANTCOUPON_USE_REQ)]
public struct InstantCouponUseReqPacket { public string Code; }

[Serializable, Message(INSTANTCOUPON_USE_RES)]
public struct InstantCouponUseSuccessResPacket { public RewardData Reward; }

[Serializable, Message(INSTANTCOUPON_USE_FAIL)]
public struct InstantCouponUseFailResPacket { public PACKET_RESULT Result; }

[Serializable, Message(CHANGE_NICKNAME_REQ)]
public struct ChangeNickNameReqPacket { public string NewName; }

[Serializable, Message(CHANGE_NICKNAME_RES)]
public struct ChangeNickNameSuccessResPacket { public string UserName; }

[Serializable, Message(CHANGE_NICKNAME_FAIL)]
public struct ChangeNickNameFailResPacket { public PACKET_RESULT Result; }

[Serializable, Message(CHANGE_SERVER_REQ)]
public struct ChangeServerReqPacket { public int SelectedServer; }

[Serializable, Message(CHANGE_SERVER_RES)]
public struct ChangeServerSuccessResPacket { public int ChangedServer; }

[Serializable, Message(CHANGE_SERVER_FAIL)]
public struct ChangeServerFailResPacket { public PACKET_RESULT Result; }

[Serializable, Message(DELETE_USER_REQ)]
public struct DeleteUserReqPacket;

[Serializable, Message(DELETE_USER_FAIL)]
public struct DeleteUserFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(PREMIUM_BUFF_NOTIFY)]
public struct PremiumBuffNotifyPacket
{
    public int PremiumBuffId;
    public string UserName;
    public DateTime PremiumBuffExpiredTime;
}
