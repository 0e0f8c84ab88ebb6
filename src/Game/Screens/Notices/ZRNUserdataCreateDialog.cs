/*
 * Lets the player start a copy of their data and follows its course on screen. A click runs
 * CopyAsync, which may first ask for consent, and then SetCreateTimeAsync, which blocks input,
 * downloads and reads the new time. ShowState draws everything from _isCopying and _time, so it
 * has to be called after either of them changes.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Copies the player's data from the server into the local store, and shows when that was last done.</summary>
public sealed class ZRNUserdataCreateDialog : BaseDialog
{
    [FromScene] private UIText _createDateText;
    [FromScene] private SceneObject _notCreateTextObj;
    [FromScene] private SceneObject _failedTextObj;
    [FromScene] private UIButton _createButton;
    [FromScene] private SceneObject _loadingObject;
    [FromScene] private RichText _progressText;

    /// <summary>The id of the date's format.</summary>
    private string _textId = "";

    /// <summary>When the copy was made that is on the disk.</summary>
    private long _time;
    /// <summary>
    /// Also tells whether this dialog has switched on the global input guard.
    /// </summary>
    private bool _isCopying;

    /// <summary>Unix seconds; 0 when no copy was ever made.</summary>
    public static long LastCopyTime => ServerDataSave.Read<JsonExpUpdate>("ExpUpdate").lastServerDataSave;

    public override void Init()
    {
        base.Init();
        // The id must be read before it is cleared on the next line; ShowState uses it to format
        // the date.
        _textId = _createDateText.TextId;
        _createDateText.TextId = "";
        _time = LastCopyTime;
        ShowState();
        _createButton.OnAcceptedClickAsObservable().Subscribe(_ => CopyAsync().Forget("Copying the player's data")).AddTo(this);
    }

    private async Task CopyAsync()
    {
        // An empty name means that no other player's copy would be replaced, so the question is
        // skipped.
        var replaced = ServerDataSave.NameOfReplacedPlayer();
        if (replaced.Length == 0
            || await this.ConfirmAsync(AppConst.Text.TitleConfirm, TextFormat.Of("TXT_UI@Userdata_AskReplace", RichText.Literal(replaced)), "TXT_UI@Userdata_Create", isFinal: true))
        {
            await SetCreateTimeAsync();
        }
    }

    public async Task SetCreateTimeAsync()
    {
        var hasFailed = false;
        SetCopying(true);
        ShowState();
        // A cancellation is not caught and skips the rest of the method. The token is the dialog's
        // own, so OnDestroy releases the input guard in that case.
        try
        {
            await ServerDataSave.DownloadServerData(ShowProgress, DestroyToken);
            // Reached only after a complete download; on failure the old time stays and is shown
            // again.
            _time = LastCopyTime;
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Warning($"The player's data was not copied: {failure.Message}");
            hasFailed = true;
        }

        if (this.IsAlive())
        {
            SetCopying(false);
            ShowState(hasFailed);
            if (!hasFailed)
            {
                KeyboardFocus.Set(_closeButton!.Object);
            }
        }
    }

    protected override void OnDestroy()
    {
        // The guard belongs to the global canvas, so it would go on blocking input if the dialog
        // went away during a copy.
        SetCopying(false);
        base.OnDestroy();
    }

    private void SetCopying(bool isCopying)
    {
        // Acting on changes only keeps a dialog that is not copying from switching off a guard
        // that others have switched on.
        if (_isCopying != isCopying)
        {
            _isCopying = isCopying;
            GlobalCanvasManager.Instance.Alive()?.InputGuard.Object.SetActive(isCopying);
        }
    }

    private void ShowProgress(int friends, int allFriends)
    {
        if (this.IsAlive())
        {
            _progressText.Text = TextFormat.Of("TXT_UI@Userdata_Friends", friends, allFriends);
        }
    }

    private void ShowState(bool hasFailed = false)
    {
        _loadingObject.SetActive(_isCopying);
        _progressText.Text = "";
        _failedTextObj.SetActive(hasFailed);
        // A time of 0 shows the note, any other time the date, and a running copy hides both.
        _notCreateTextObj.SetActive(!_isCopying && _time == 0);
        _createDateText.Object.SetActive(!_isCopying && _time != 0);
        _createButton.SetButtonTextById(_time == 0 ? "TXT_UI@Userdata_Create" : "TXT_UI@Userdata_CreateAgain");
        _createDateText.Text = ServerDateTime.ToLocalDateTimeString(_time, MasterManager.GetText(_textId));
    }
}
