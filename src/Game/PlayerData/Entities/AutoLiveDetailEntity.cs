/*
 * Holds the choices for automatic lives as plain saved fields; the base constructor fills them
 * through Init, and the inherited Migrate calls Init again when the loaded version is not 0.
 */
namespace Vay;

/// <summary>How lives play themselves.</summary>
public sealed class AutoLiveDetailEntity : PlayerDataEntity
{
    public bool isFavoriteOnly;
    public AutoLiveDeckType autoLiveDeckType;
    public AutoLiveFPS autoLiveFPS;
    public bool noteSE;
    public bool comment;
    public bool favo;

    public override int LatestVersion => 0;

    /// <summary>
    /// The three switches noteSE, comment and favo start on, the favourites restriction starts off.
    /// </summary>
    public override void Init()
    {
        isFavoriteOnly = false;
        autoLiveDeckType = AutoLiveDeckType.Power;
        autoLiveFPS = AutoLiveFPS.UserSetting;
        noteSE = true;
        comment = true;
        favo = true;
    }

    /// <summary>What the deck of each live is chosen for.</summary>
    public enum AutoLiveDeckType { Power, Luck, Prev, EventPt }

    public enum AutoLiveFPS { UserSetting, HighLow, Low }
}
