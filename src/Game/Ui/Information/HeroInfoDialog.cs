/*
 * Fills the profile from the hero's model and splits the hero's relations by card id. Those with
 * id 0 supply the description, the last one winning, and the others become cells below a heading.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A hero's profile.</summary>
public sealed class HeroInfoDialog : BaseDialog
{
    [FromScene] private UITextPro _name;
    [FromScene] private UIImage _heroImage;

    /// <summary>The profile block inside this dialog.</summary>
    [FromScene] private HeroInformationCell _heroInfoPrefab;

    [FromScene] private SceneObject _connections;
    [FromScene] private HeroConnectionIndex _connectionIndexPrefab;
    [FromScene] private HeroConnectionCell _connectionPrefab;

    /// <summary>
    /// Call it once per dialog, since heading and cells are added under the connections object and
    /// earlier ones are not removed.
    /// </summary>
    public void Setup(int heroId)
    {
        var hero = HeroModel.Get(heroId);
        _name.Text = hero.HeroFullName;
        _heroImage.LoadImage(hero.DetailBackImage);

        // The relation without a card describes the hero.
        _heroInfoPrefab.Setup(heroId, hero.HeroFriend.Values.LastOrDefault(relation => relation.CardId == 0)?.Description ?? "");

        var cards = hero.HeroFriend.Values.Where(relation => relation.CardId != 0).ToList();
        // Without related cards the heading is left out too.
        if (cards.Count > 0)
        {
            _connectionIndexPrefab.Copy(_connections.Transform).Setup(hero.HeroShortName);
            cards.ForEach(relation => _connectionPrefab.Copy(_connections.Transform).Setup(relation));
        }
    }
}
