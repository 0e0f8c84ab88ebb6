/*
 * Holds the Japanese captions for the keys of the stored JSON and turns them into the lookup that
 * the rest of the viewer uses. The text is one list of key=caption pairs, parsed when a viewer is
 * constructed. Rows take the caption as their heading, and array buttons show it below the key. A
 * key that is not listed appears under its own name, so a missing entry costs the caption and the
 * formatting that depends on it, but not the row.
 */
namespace Vay;

public sealed partial class DebugJsonViewer
{
    /// <summary>
    /// A caption also steers the formatting: where it contains 時刻, a whole number is shown as a
    /// date, as for serverNowDt, while playerLevel stays a number. Rewording a caption can
    /// therefore change how its value looks. Keys are matched with their case, which is why
    /// playerExp and PlayerExp are listed separately.
    /// </summary>
    private const string Labels = """
        loginResult=ログイン結果 token=トークン cardInfoList=所持カードリスト itemInfoList=所持アイテムリスト avatarPartsInfoList=アバターパーツリスト
        itemAvPartsInfoIdList=アクセサリーリスト avatarSetInfoList=アバターセットリスト profileLabelInfoIdList=称号リスト heroCostumeInfoList=衣装リスト
        gachaRecordInfoList=ガチャ履歴リスト gachaPointGroupInfoList=ガチャポイントリスト songHighScoreInfoList=ハイスコアリスト goodsInfoList=商品リスト
        setGoodsInfoList=セット商品リスト storyInfoList=ストーリーリスト heroInfoList=ヒーローリスト tutorialInfoList=チュートリアルリスト
        songVocalInfoList=ボーカルリスト favoriteSongInfoIdList=お気に入り楽曲リスト eventIdList=イベントリスト notePatternIdList=ノーツリスト
        followInfoList=フォローリスト profileInfoList=プロフィールリスト favoPointTotal=合計いいね数 heroFavoList=ヒーロー別いいねリスト
        difficultyPlayLogList=難易度別記録リスト songPlayLogInfoList=楽曲別記録リスト profileLabelSettingInfoList=称号設定リスト
        eventRankingPastDataList=過去イベント順位リスト scoreRankingDataList=スコアランキングリスト songConfigInfoList=楽曲設定リスト
        playerCardInfo=カード情報 playerItemInfo=アイテム情報 playerAvatarPartsInfo=アバターパーツ情報 playerProfileLabelInfo=称号情報
        playerHeroCostumeInfo=衣装情報 playerGachaRecordInfo=ガチャ履歴 playerSongHighScoreInfo=ハイスコア情報 playerStoreInfo=ストア情報
        playerStoryInfo=ストーリー情報 playerChatInfo=チャット情報 playerHeroInfo=ヒーロー情報 playerTutorialInfo=チュートリアル情報
        playerSongInfo=楽曲情報 playerNoteInfo=ノーツ情報 profileInfo=プロフィール playerId=プレイヤーID inquireId=問い合わせID deviceId=端末ID
        playerName=名前 serverNowDt=最終ログイン時刻 friendCode=フレンドコード playerLevel=レベル playerExp=経験値 moneyFree=無償通貨 boostPoint=BP
        boostPointRecoveryDt=BP回復時間 selfMessage=自己紹介 primeStartDt=プライム開始時刻 primeEndDt=プライム終了時刻
        primeNextLogboDt=プライムログボ時刻 autoSongDayCount=おまかせ回数 autoSongNextRecoveryDt=おまかせボーナス回復時刻 cardInfoId=カードID
        cardLevel=レベル cardLuck=ラック cardCount=枚数 regDt=獲得時刻 limitBreakLevel=限界突破 index=番号 cardViewSeq=表示順 itemInfoId=アイテムID
        itemCount=個数 avPartsInfoId=パーツID avPartsColor=パーツ色 avSetInfoId=セットID heroInfoId=ヒーローID gachaInfoId=ガチャID
        gachaCount=ガチャ回数 gachaCountToday=本日の回数 gachaCountDt=ガチャ時刻 lotCount=抽選回数 gachaPoint=ガチャポイント gachaCostId=コストID
        gachaCostNum=コスト数 gachaPointGroupId=ポイントグループID songInfoId=楽曲ID score=スコア playFinishCount=クリア回数
        fullComboState=フルコンボ状態 scoreRankId=スコアランク difficulty=難易度 fullComboCount=フルコンボ回数 allPerfectCount=オールパーフェクト回数
        highScore=ハイスコア highScoreRankId=ハイスコアランク maxPerfectCount=最大パーフェクト数 maxNoteCount=最大ノーツ数 rank=ランク
        nextRankPoint=次のランクまで playedFlg=プレイ済み goodsId=商品ID buyCount=購入回数 purchaseGoodsId=有償商品ID purchasable=購入可能
        storyInfoId=ストーリーID isNoRead=未読 heroMedalItemCount=メダル数 tutorialId=チュートリアルID vocalIndex=ボーカル番号 isOpen=解放済み
        isFollow=フォロー中 isBilaterallyFollow=相互フォロー lastLoginDt=最終ログイン時刻 avatarInfo=アバター faceAvPartsInfoId=顔ID
        faceAvPartsColor=瞳の色 hairAvPartsInfoId=髪ID hairAvPartsColor=髪の色 topsAvPartsInfoId=トップスID bottomsAvPartsInfoId=ボトムスID
        skinColor=肌の色 followerCount=フォロワー数 followInfo=フォロー情報 favoInfo=いいね情報 frameItemInfoId=フレームID loginInfo=ログイン情報
        totalLoginCount=累計ログイン数 serialLoginCount=連続ログイン数 maxSerialLoginCount=最大連続ログイン数 settingNo=設定番号
        profileLabelInfoId=称号ID deckPosition=デッキ位置 costumeInfoId=衣装ID favoPointHero=ヒーローいいね数 mvpCount=MVP回数
        fullComboSongCount=フルコンボ曲数 allPerfectSongCount=オールパーフェクト曲数 eventId=イベントID eventRank=イベント順位
        eventpoint=イベントポイント eventRankingStaus=ランキング状態 profileLabelId=称号ID AddPlayerExp=獲得経験値 AddPlayerLevel=上昇レベル
        PlayerExp=経験値 PlayerLevel=レベル lastServerDataSave=最新サーバーデータ保存時刻
        """;

    /// <summary>
    /// Blanks and line breaks part the pairs, so neither a key nor a caption may contain one. A
    /// word without an equals sign would fail at pair[1], and a repeated key in ToDictionary, both
    /// while the viewer is being constructed. The carriage return is a separator too, since a raw
    /// string keeps the line endings of its source.
    /// </summary>
    private readonly Dictionary<string, string> _translate = Labels.Split([' ', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries)
        .Select(pair => pair.Split('=')).ToDictionary(pair => pair[0], pair => pair[1]);
}
