/*
 * Keeps chat phrases by int id and hands out the text id of a phrase, leaving the wording to the
 * text tables.
 */
using ExcelAsset;
using PBCommonChat;

namespace Vay;

/// <summary>Ready-made phrases for the chat.</summary>
[Table("ChatPhraseInfoTable")]
public sealed partial class ChatPhraseInfoMaster : Master_Dic<ChatPhraseInfoMasterRecord, ChatPhraseInfoTableEA, ChatPhraseInfoTableRecord, int>
{
    /// <summary>
    /// Null means that no row has the id; a row without a text gives "" instead.
    /// </summary>
    public string? GetChatPhraseTextId(int chatPhraseInfoId) => Records.GetValueOrDefault(chatPhraseInfoId)?.PhraseTextId;
}

/// <summary>A phrase to send with one touch.</summary>
[TableRecord]
public sealed partial class ChatPhraseInfoMasterRecord
{
    [Key] public int ChatPhraseInfoId;
    public ChatUseType ChatUseType;
    public int SortNum;
    public string PhraseTextId = "";
    public bool IsAutoLiveStartChat;
    public bool IsAutoLiveEndChat;

    public int Id => ChatPhraseInfoId;
}
