/*
 * Queues notices of who liked the live and shows them one at a time. ReceivePlayerFavo and
 * ReceiveHeroFavo just enqueue; OnUpdate takes the next notice once _currentContext is null, and
 * the timer set in Show clears that field again. The first hero notice also starts a voice line,
 * whose playback stays in FavoVoiceContext so that other voices can wait for it.
 */
using ExcelAsset;
using Tempolane.Engine;

namespace Vay;

/// <summary>Tells one after the other who liked the player's live.</summary>
public sealed class ResultReceiveFavo : Component
{
    [FromScene] private SceneObject _rootObject;
    [FromScene] private RichText _text;
    [FromScene] private Graphic _frameImage;
    [FromScene] private UIImage _heroIcon;
    [FromScene] private SceneObject _heroIconBase;
    [FromScene(Optional = true)] private Color _playerNameColor = Color.White;
    [FromScene(Optional = true)] private Color _playerFrameColor = Color.White;
    [FromScene] private string _playerTextFormatTextId;
    [FromScene(Optional = true)] private Color _heroNameColor = Color.White;
    [FromScene(Optional = true)] private Color _heroFrameColor = Color.White;
    [FromScene] private string _heroTextFormatTextId;
    [FromScene(Optional = true)] private float _waitSecond = 2.5f;
    private readonly Queue<ReceiveFavoContext> _contextQueue = new();
    private ReceiveFavoContext? _currentContext;
    private bool isVoicePlayed;

    /// <summary>What the first hero says who liked the live.</summary>
    public SoundManager.PlaybackContext? FavoVoiceContext { get; private set; }

    public void ReceivePlayerFavo(string playerName) => _contextQueue.Enqueue(new(playerName, IsPlayer: true, HeroId: 0));

    /// <summary>
    /// An id below 1 or one without a master record is dropped silently, so no nameless hero gets
    /// into the queue.
    /// </summary>
    public void ReceiveHeroFavo(int heroId)
    {
        if (heroId >= 1 && MasterManager.HeroInfoMaster.Records.TryGetValue(heroId, out var hero))
        {
            _contextQueue.Enqueue(new(MasterManager.GetText(hero.HeroFulloName), IsPlayer: false, heroId));
        }
    }

    protected override void OnFirstFrame() => _rootObject.SetActive(false);

    protected override void OnUpdate()
    {
        // _currentContext doubles as the busy flag and is tested first, so nothing is dequeued
        // while a notice is up. With the default wait of 2.5 seconds, three likes that arrive
        // together take about 7.5 seconds.
        if (_currentContext == null && _contextQueue.TryDequeue(out var next))
        {
            _currentContext = next;
            Show(next);
        }
    }

    private void Show(ReceiveFavoContext notice)
    {
        _heroIconBase.SetActive(!notice.IsPlayer);
        _frameImage.Color = notice.IsPlayer ? _playerFrameColor : _heroFrameColor;
        if (notice.IsPlayer)
        {
            Write(_playerTextFormatTextId, _playerNameColor, notice.Name);
        }
        else
        {
            Write(_heroTextFormatTextId, _heroNameColor, notice.Name);
            SpeakOnce(HeroModel.Get(notice.HeroId));

            // The notice does not wait for the face: a missing picture must not hold back those that follow.
            _heroIcon.LoadImage(MasterManager.HeroInfoMaster.Records.GetValueOrDefault(notice.HeroId)?.FaceIconImageAssetName);
        }

        _rootObject.SetActive(true);
        // Clearing _currentContext here is what releases the queue; without it the first notice
        // would also be the last.
        After(_waitSecond, () =>
        {
            _rootObject.SetActive(false);
            _currentContext = null;
        });
    }

    private void SpeakOnce(HeroModel hero)
    {
        if (!isVoicePlayed)
        {
            // Set before playing, so the one line is used up even if no sound comes of it;
            // FavoVoiceContext then stays null.
            isVoicePlayed = true;
            FavoVoiceContext = SoundManager.Instance.Alive()?.Play(hero.SearchVoiceCueId(HeroVoicePattern.SceneType.Result_Favo), hero.VoiceBank);
        }
    }

    /// <summary>Names come from other players, so they are shown as they stand.</summary>
    private void Write(string formatTextId, Color nameColor, string name) =>
        _text.Text = TextFormat.Of(formatTextId, HexOf(nameColor), RichText.Literal(name));

    private static string HexOf(Color color) => $"{Part(color.R):X2}{Part(color.G):X2}{Part(color.B):X2}";

    /// <summary>
    /// Clamped before scaling, so that each part fits two hex digits. A share of 0.5 gives 127.5,
    /// which rounds to 128 and is written as 80.
    /// </summary>
    private static int Part(float share) => (int)MathF.Round(Math.Clamp(share, 0, 1) * 255);

    private sealed record ReceiveFavoContext(string Name, bool IsPlayer, int HeroId);
}
