using static PROTOCOL;

namespace GameStruct;

/// <summary>Puts a mail into the player's own mailbox. Purchases and gifts arrive this way.</summary>
[Serializable, Message(INSERT_MAIL_REQ)]
public struct InsertMailReq { public MailProperty MailProp; }

[Serializable, Message(INSERT_MAIL_RES)]
public struct InsertMailSuccessRes { public MailProperty MailProp; }

[Serializable, Message(INSERT_MAIL_FAIL)]
public struct InsertMailFailRes { public PACKET_RESULT Result; }

[Serializable, Message(RECEIVE_MAIL_ITEM_REQ)]
public struct ReceiveMailItemReq { public List<MailProperty> MailPropList; }

/// <summary>The mails whose attachments are granted.</summary>
[Serializable, Message(RECEIVE_MAIL_ITEM_RES)]
public struct ReceiveMailItemSuccessRes { public List<MailProperty> MailPropList; }

[Serializable, Message(RECEIVE_MAIL_ITEM_FAIL)]
public struct ReceiveMailItemFailRes { public PACKET_RESULT Result; }

[Serializable, Message(DELETE_MAIL_NOTIFY)]
public struct DeleteMailNotifyPacket { public MailProperty MailProp; }
