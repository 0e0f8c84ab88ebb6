namespace Vay;

/// <summary>
/// Makes a known player playable at every start, whichever of their files were lost or never written.
/// It only adds what is missing, and writes nothing for a healthy player.
/// </summary>
internal static class PlayerRepair
{
    /// <summary>Repairs the local store. Call it before the models read it.</summary>
    public static void RestoreDocuments()
    {
        if (!DebugSettingsAsset.IsOffline || PlayerController.IsFirstProgress())
        {
            return;
        }

        ServerDataSave.LoadExisting();
        ServerDataSave.ReportMissing(PlayerController.Player.DeckDataUseCase.LocalFilePath, PlayerController.Player.SavedAccountInfoUseCase.LocalFilePath);
        ServerDataSave.Reconcile();
        RestoreName();
        RestoreCards();
        RestoreTutorials();
        NewPlayer.OpenSongs();
        if (SavedAccountInfoModel.Get() is { offlineAcceptFlag: false } account)
        {
            account.offlineAcceptFlag = true;
            SavedAccountInfoModel.SaveLocalData();
        }
    }

    /// <summary>Puts owned cards into the places of the deck that are empty, doubled or hold a card that the player lacks.</summary>
    public static void FillDeck()
    {
        var owned = CardModel.GetAllModels().Where(card => card.count > 0).Select(card => card.id).ToList();
        var before = DeckDataModel.Get().GetDeckAsCopy();

        // Removing a card from the owned ones both proves the place valid and keeps the card from being used twice.
        var deck = Array.ConvertAll(before, id => owned.Remove(id) ? id : DeckDataEntity.InvalidCardId);
        var spare = new Queue<int>(owned);
        for (var place = 0; place < deck.Length; place++)
        {
            if (deck[place] == DeckDataEntity.InvalidCardId && spare.TryDequeue(out var id))
            {
                deck[place] = id;
            }
        }

        if (!deck.SequenceEqual(before))
        {
            DeckDataModel.Get().SetDeck(deck);
            DeckDataModel.SaveLocalData();
        }
    }

    private static void RestoreName()
    {
        var profile = ServerDataSave.Read<JsonUserProfile>("UserProfile");
        if (profile.profileInfo.playerName.Length == 0)
        {
            profile.profileInfo.playerName = NewPlayer.PickName();
            ServerDataSave.UpdateJson(profile, "UserProfile");
        }
    }

    /// <summary>Cards cannot be given away, so a player with fewer than a deck has lost the ones that everybody starts with.</summary>
    private static void RestoreCards()
    {
        var (cards, known) = (ServerDataSave.Read<JsonCard>("Card"), MasterManager.CardInfoMaster.Records);
        var usable = cards.cardInfoList.Where(card => card.cardCount > 0 && known.ContainsKey(card.cardInfoId)).Select(card => card.cardInfoId).ToHashSet();
        if (usable.Count < DeckDataEntity.DeckSize)
        {
            var starting = PlainJson.Read<JsonCard>(Templates.Find("Card")!).cardInfoList.FindAll(card => known.ContainsKey(card.cardInfoId));
            cards.cardInfoList.AddRange(starting.Where(card => usable.Add(card.cardInfoId)));

            // The tables may have lost those as well.
            cards.cardInfoList.AddRange(known.Keys.Except(usable).Take(DeckDataEntity.DeckSize - usable.Count).Select(id => new JsonCard.CardInfo { cardInfoId = id, cardLevel = 1, cardLuck = 1, cardCount = 1 }));
            cards.cardInfoList.RemoveAll(card => card.cardCount <= 0);
            ServerDataSave.UpdateCard(cards);
        }
    }

    /// <summary>Somebody who has finished lives, or whose game has no tutorial stage, is not sent through the introduction.</summary>
    private static void RestoreTutorials()
    {
        var hasPassedAny = ServerDataSave.GetDocument("PlayerAssetTutorial").Items("playerTutorialInfo.tutorialInfoList").Any();
        if (!hasPassedAny && (!GameInstance.HasTutorialStage || ServerDataSave.GetDocument("PlayLog").Items("difficultyPlayLogList").Any()))
        {
            ServerDataSave.UpdateTutorial(Enum.GetValues<TutorialID>().Select(id => (int)id));
        }
    }
}
