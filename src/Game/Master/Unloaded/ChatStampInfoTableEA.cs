/*
 * Holds the chat pictures as a list of rows, which Records offers as read-only; each row gives its
 * chatStampInfoId as its key.
 */
using PBCommonChat;

namespace ExcelAsset;

/// <summary>Pictures for the chat. Only a server reads this table.</summary>
public sealed class ChatStampInfoTableEA : VayTableEABase<ChatStampInfoTableRecord>
{
    public List<ChatStampInfoTableRecord> ChatStampInfoTable = [];
    public override IReadOnlyList<ChatStampInfoTableRecord> Records => ChatStampInfoTable;
}

public sealed class ChatStampInfoTableRecord : VayTableRecord_CompositePrimaryKey1<int>
{
    public int chatStampInfoId;
    public ChatUseType chatUseType;
    /// <summary>
    /// Not part of the key, so two pictures may share a number.
    /// </summary>
    public int sortNum;
    public string imageAsset = "";

    public override int Key1 => chatStampInfoId;
}
