namespace Zantor.UI;

/// <summary>
/// Knows the views of the loaded scenes, so that the game finds them by type, the current page, and the popups that are
/// open, in the order in which the back key closes them. It is emptied when a mode leaves. Whoever asks for a view that no
/// scene has finds an error in the log, or nobody would notice but the player whose button does nothing; what may be missing
/// is asked for with <see cref="FindIfThere{T}"/>.
/// </summary>
public sealed class UIManager
{
    private readonly List<UIPage> pages = [];
    private readonly List<UIPopup> popups = [];
    private readonly List<UIObject> objects = [];
    private readonly List<UIObject> backStack = [];   // the last one lies on top
    private readonly HashSet<Type> missed = [];
    private IToastView? toastView;
    private ILoadingView? loadingView;
    private string? heldToast;

    public UIPage? CurrentPage { get; private set; }

    /// <summary>Whether the loading view hides all others.</summary>
    public bool IsLoading { get; private set; }

    /// <summary>A popup opens (true) or closes.</summary>
    public event Action<bool>? PopupMoved;

    public UIManager AddPage(UIPage page)
    {
        pages.Add(page);
        page.OnOpenPage = SetCurrentPage;
        page.OnClosePage = static _ => { };
        return this;
    }

    public UIManager RemovePage(UIPage page)
    {
        (page.OnOpenPage, page.OnClosePage) = (null, null);
        pages.Remove(page);
        return this;
    }

    /// <summary>Behind the loading view: does what the player would wait for at the first opening of each page.</summary>
    public async Task PreparePages()
    {
        if (!Runtime.Current.Options.IsWindowed)
            return;   // nobody waits
        foreach (var page in pages.ToArray())
            await page.Prepare();
    }

    public UIManager AddPopup(UIPopup popup)
    {
        popups.Add(popup);
        popup.OnOpenPopup = AddToBackStack;
        popup.OnClosePopup = RemoveFromBackStack;
        return this;
    }

    public UIManager RemovePopup(UIPopup popup)
    {
        (popup.OnOpenPopup, popup.OnClosePopup) = (null, null);
        popups.Remove(popup);
        return this;
    }

    /// <summary>Lets <see cref="FindObject{T}"/> find a view that is neither page nor popup, until it is released.</summary>
    public UIManager AddObject(UIObject view)
    {
        objects.Add(view);
        return this;
    }

    public UIManager RemoveObject(UIObject view)
    {
        objects.Remove(view);
        return this;
    }

    public UIManager SetToastView(IToastView? view)
    {
        toastView = view;
        return this;
    }

    public UIManager SetLoadingView(ILoadingView? view)
    {
        loadingView = view;
        return this;
    }

    /// <summary>The first registered page of that class.</summary>
    public T? FindPage<T>()
        where T : class => Find<T, UIPage>(pages) ?? Miss<T>();

    public T? FindPopup<T>()
        where T : class => Find<T, UIPopup>(popups) ?? Miss<T>();

    public T? FindObject<T>()
        where T : class => Find<T, UIObject>(objects) ?? Miss<T>();

    /// <summary>The first page, popup or other view of that class, which may well be missing: not every scene has it, or it comes later.</summary>
    public T? FindIfThere<T>()
        where T : class => Find<T, UIPage>(pages) ?? Find<T, UIPopup>(popups) ?? Find<T, UIObject>(objects);

    /// <summary>All registered views of that class; views may come and go while the sequence is walked.</summary>
    public IEnumerable<T> FindObjects<T>()
    {
        foreach (var view in objects.ToArray())
        {
            if (view is T found)
                yield return found;
        }
    }

    /// <summary>All pages, popups and other views that can do something.</summary>
    public IEnumerable<T> FindViews<T>() => ((IEnumerable<UIObject>)[.. pages, .. popups, .. objects]).OfType<T>();

    public bool HasOpenPopup() => FindTop() != null;

    /// <summary>The popup that lies above all others.</summary>
    public UIPopup? GetTopPopup() => FindTop() as UIPopup;

    /// <summary>What the back key does first: it closes the popup on top, unless that must be answered. False when there is none.</summary>
    public bool GoBack()
    {
        if (GetTopPopup() is not { } popup)
            return false;
        if (popup.ClosesWithBackKey)
            popup.Close();
        return true;
    }

    /// <summary>Closes popups from the top, also those that open while others close. What must be answered stays.</summary>
    public void CloseAllPopups()
    {
        while (backStack.FindLast(view => view.Exists() && view is UIPopup { ClosesWithBackKey: true }) is UIPopup popup)
        {
            RemoveFromBackStack(popup);   // first: it may open again for what comes next
            popup.Close();
        }
    }

    /// <summary>Keeps the player from touching anything, or lets him again.</summary>
    public void SetBlocked(bool isBlocked)
    {
        var view = FindIfThere<IBlockingView>();   // whoever blocked the player ends it, though the scene may be gone
        if (isBlocked)
            view?.Open();
        else
            view?.Close();
    }

    /// <summary>Behind the loading view the last one waits until the player sees the game again.</summary>
    public void ShowToast(string message)
    {
        if (IsLoading)
            heldToast = message;
        else
            toastView?.ShowToast(message);
    }

    public void ShowLoading(string text)
    {
        IsLoading = loadingView != null;
        loadingView?.ShowLoading(text);
    }

    public void HideLoading()
    {
        loadingView?.HideLoading();
        IsLoading = false;
        if (heldToast is { } message)
            ShowToast(message);
        heldToast = null;
    }

    /// <summary>Forgets all views but the toast and the loading view.</summary>
    public void Clear()
    {
        CurrentPage = null;
        pages.Clear();
        popups.Clear();
        objects.Clear();
        backStack.Clear();
    }

    private void SetCurrentPage(UIPage page)
    {
        var previous = CurrentPage;
        if (page == previous)
            return;
        if (previous.Exists())
            previous.Close();
        CurrentPage = page;
    }

    private void AddToBackStack(UIPopup popup)
    {
        backStack.Add(popup);
        PopupMoved?.Invoke(true);
    }

    private void RemoveFromBackStack(UIPopup popup)
    {
        var place = backStack.LastIndexOf(popup);
        if (place < 0)
            return;
        backStack.RemoveAt(place);
        PopupMoved?.Invoke(false);
    }

    // A popup that was destroyed while open still has its entry.
    private UIObject? FindTop()
    {
        for (var i = backStack.Count - 1; i >= 0; i--)
        {
            if (backStack[i].Exists())
                return backStack[i];
        }
        return null;
    }

    private T? Miss<T>()
        where T : class
    {
        if (missed.Add(typeof(T)))
            Log.Error($"No loaded scene has a {typeof(T).Name}");
        return null;
    }

    private static T? Find<T, TView>(List<TView> views)
        where T : class
        where TView : UIObject
    {
        for (var i = 0; i < views.Count; i++)
        {
            if (views[i] is T found && views[i].Exists())
                return found;
        }
        return null;
    }
}
