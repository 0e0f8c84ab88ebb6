/*
 * Draws pages as rich text and keeps a browser-like history of them. Commands pass through
 * WhenReady, which holds them until OnWake has run. LoadURL and LoadHTML then go through Visit,
 * which adds a redraw action to the history, while GoBack, GoForward and Reload go through Move,
 * which replays a stored one. Clicks on page links and on the link button both end in OpenLink,
 * which applies the patterns before the system's browser gets the address. Each update shows or
 * hides the view by the owner's wish and by a static counter that HiddenLock objects raise and
 * lower.
 */
using System.Text.RegularExpressions;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Shows pages inside the game. Pages that are given as text are drawn as rich text; an address on the web
/// opens in the system's browser, and the page says so.
/// </summary>
public sealed partial class WebViewController : Component
{
    private const string BrowserMarker = NewDialogManager.OpenBrowserUrlParam;
    private const string Blank = "about:blank";
    /// <summary>
    /// Counts the locks not yet released, for all views together. A lock's finalizer may lower it
    /// from another thread, hence the Interlocked and Volatile access.
    /// </summary>
    private static int _globalHiddenCounter;

    static WebViewController() => Statics.OnReset(() => _globalHiddenCounter = 0);

    [FromScene] private SceneObject _view;
    [FromScene] private RichText _page;
    [FromScene(Optional = true)] private UIButton? _linkButton;
    private readonly Subject<string> _onJS = new();
    private readonly Subject<string> _onError = new();
    private readonly Subject<string> _onHttpError = new();
    private readonly Subject<string> _onLoaded = new();
    private readonly Subject<string> _onStarted = new();
    private readonly Subject<string> _onHooked = new();
    /// <summary>
    /// Each entry draws its page anew when called, so going back to an HTML page parses its text
    /// again.
    /// </summary>
    private readonly List<Action> _history = [];
    /// <summary>
    /// Index in _history of the page shown; -1 before the first visit, when CanGoBack and
    /// CanGoForward are both false.
    /// </summary>
    private int _place = -1;
    private string? _link;
    private PageLinks _pageLinks = null!;
    private Regex? _allowed;
    private Regex? _denied;
    private Regex? _hooked;

    public Observable<string> OnJS => _onJS;

    public Observable<string> OnError => _onError;

    public Observable<string> OnHttpError => _onHttpError;

    public Observable<string> OnLoaded => _onLoaded;

    public Observable<string> OnStarted => _onStarted;

    public Observable<string> OnHooked => _onHooked;

    public bool CanGoBack => _place > 0;

    public bool CanGoForward => _place < _history.Count - 1;

    public bool Initialized { get; private set; }

    /// <summary>The owner's wish to show the page; a hidden lock overrules it.</summary>
    public bool Visibility { get; set; } = true;

    /// <summary>
    /// Start and End run within one call, so this is true mainly for subscribers of OnStarted and
    /// OnLoaded. A blank page leaves it false.
    /// </summary>
    public bool IsLoading { get; set; }

    public static bool CanViewPlatform() => true;

    /// <summary>An address with the browser marker opens outside, and leaves the view and its history as they are.</summary>
    public void LoadURL(string url) => WhenReady(() =>
    {
        if (url.Contains(BrowserMarker, StringComparison.Ordinal))
        {
            GameWindow.OpenUrl(url.Replace(BrowserMarker, ""));
        }
        else
        {
            Visit(() => ShowAddress(url));
        }
    });

    public void LoadHTML(string html, string baseUrl) => WhenReady(() => Visit(() => ShowPage(html, baseUrl)));

    public void GoBack() => WhenReady(() => Move(-1));

    public void GoForward() => WhenReady(() => Move(1));

    public void Reload() => WhenReady(() => Move(0));

    /// <summary>
    /// Rules for the links of pages: one that matches the hook is only reported, one that is denied and not allowed does nothing.
    /// An empty pattern matches nothing.
    /// </summary>
    public void SetURLPattern(string allowPattern, string denyPattern, string hookPattern) => WhenReady(() =>
    {
        (_allowed, _denied, _hooked) = (Pattern(allowPattern), Pattern(denyPattern), Pattern(hookPattern));

        // An empty regex would match every address, so an empty pattern becomes null instead.
        // NonBacktracking keeps matching time linear in the address length, but its constructor
        // throws on lookarounds and backreferences.
        static Regex? Pattern(string text) => text.Length == 0 ? null : new Regex(text, RegexOptions.NonBacktracking);
    });

    protected override void OnWake()
    {
        _linkButton?.Object.SetActive(false);
        _linkButton?.OnAcceptedClickAsObservable().Subscribe(_ => OpenLink(_link));
        _pageLinks = new PageLinks(_page, OpenLink);
        // Set only after _pageLinks exists, because the commands that wait for this flag draw
        // pages and use it.
        Initialized = true;
        UpdateVisibility();
    }

    protected override void OnUpdate()
    {
        UpdateVisibility();
        _pageLinks.Update();
    }

    protected override void OnDestroy()
    {
        foreach (var subject in (Subject<string>[])[_onJS, _onError, _onHttpError, _onLoaded, _onStarted, _onHooked])
        {
            subject.OnCompleted();
        }
    }

    private void UpdateVisibility() => _view.SetActive(Visibility && Volatile.Read(ref _globalHiddenCounter) < 1);

    private void WhenReady(Action command)
    {
        if (Initialized)
        {
            command();
        }
        else
        {
            RunAsync().Forget(Object.Path);
        }

        async Task RunAsync()
        {
            // If the component is destroyed first, the token ends the wait and the command is
            // dropped.
            await Wait.Until(() => Initialized, DestroyToken);
            command();
        }
    }

    private void Visit(Action show)
    {
        // A new visit drops the pages ahead: with four entries and _place 1, entries 2 and 3 go
        // and the new page becomes entry 2.
        _history.RemoveRange(_place + 1, _history.Count - _place - 1);
        _history.Add(show);
        _place++;
        show();
    }

    private void Move(int steps)
    {
        // A step past either end does nothing. Reload passes 0, which also fails here while the
        // history is empty, as _place is then -1.
        if (_place + steps >= 0 && _place + steps < _history.Count)
        {
            _place += steps;
            _history[_place]();
        }
    }

    private void ShowAddress(string url)
    {
        Start(url);
        // The address itself is not fetched; the page only shows this notice, and the link button
        // carries the address.
        _page.Text = MasterManager.GetText("TXT_UI@Web_OpensInBrowser");
        _pageLinks.Set([]);
        SetLink(url == Blank ? null : url);
        End(url);
    }

    private void ShowPage(string html, string baseUrl)
    {
        Start(baseUrl.Length == 0 ? Blank : baseUrl);
        var (text, links) = PageText.Read(html, baseUrl);
        _page.Text = text;
        _pageLinks.Set(links);
        SetLink(null);
        End(baseUrl.Length == 0 ? Blank : baseUrl);
    }

    private void Start(string address)
    {
        IsLoading = address != Blank;
        _onStarted.OnNext(address);
    }

    private void End(string address)
    {
        _onLoaded.OnNext(address);
        IsLoading = false;
    }

    private void SetLink(string? address)
    {
        _link = address;
        _linkButton?.Object.SetActive(address != null);
    }

    private void OpenLink(string? link)
    {
        if (link == null)
        {
            return;
        }

        var address = link.Replace(BrowserMarker, "");
        // The hook is tested first, so a hooked address is reported even if it is also denied, and
        // is not opened.
        if (_hooked?.IsMatch(address) == true)
        {
            _onHooked.OnNext(address.EncodeURLWithoutRFC3986());
            return;
        }

        // The allow pattern only lifts a denial; an address that matches neither pattern still
        // opens. Without an allow pattern, each denied address stays shut.
        if (_denied?.IsMatch(address) == true && _allowed?.IsMatch(address) != true)
        {
            return;
        }

        if (!GameWindow.OpenUrl(address))
        {
            _onError.OnNext(address);
        }
    }

    /// <summary>Hides every page while it lives.</summary>
    public sealed class HiddenLock : IDisposable
    {
        private int _disposed;

        public HiddenLock() => Interlocked.Increment(ref _globalHiddenCounter);

        /// <summary>
        /// A lock that was never disposed gives its count back once it is collected, so pages are
        /// not hidden for good.
        /// </summary>
        ~HiddenLock() => Release();

        public void Dispose()
        {
            Release();
            GC.SuppressFinalize(this);
        }

        private void Release()
        {
            // The exchange lets only the first release count, so disposing twice lowers the
            // counter once.
            if (Interlocked.Exchange(ref _disposed, 1) == 0)
            {
                Interlocked.Decrement(ref _globalHiddenCounter);
            }
        }
    }
}
