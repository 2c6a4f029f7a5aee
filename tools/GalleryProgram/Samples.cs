using Game.UI.Battle.Wheels;
using Game.UI.Common;
using Game.UI.Gear.Heroes;
using Game.UI.Lobby.Camp.Ranks;
using Game.UI.Start;

namespace GalleryProgram;

/// <summary>Example data for the pictures of views. A view can have several samples: "View" and "View/name".</summary>
internal static class Samples
{
    private static readonly Dictionary<string, Action<Entity>> all = [];

    static Samples()
    {
        Add<UIPageTitle>("", view =>
        {
            view.Open();
            view.SetProgress(RowText.GetText("Loading"), 69, 107);
        });
        Add<UIPopupMessageBox>("", view => view.ShowConfirmCancel("ExitGame", null, null));
        Add<UIPopupMessageBox>("long", view => view.ShowConfirm("Save_Damaged", null));
        Add<UIPopupSession>("", view => view.ShowSessionConflict());
        Add<UIPopupSession>("taken", view => view.ShowSessionExit());
        Add<UIPopupConflictData>("", view => view.ShowConflict(new(1, 12480, "2026-05-03 09:12", "2026-11-28 18:40"), new(5, 11930, "2026-05-03 09:12", "2026-11-27 22:15"), null, null));
        Add<UIRouletteWeapon>("", view => view.Entity.SetActive(true));   // not opened normally, because that needs a run
        Add<UIOperationRankLevelUp>("", view => view.Entity.SetActive(true));   // nor this one, because that needs the camp
        Add<UIToastMessage>("", view => view.ShowToast(RowText.GetText("Ads_Failed")));
        Add<UIPopupFeverInfo>("", view =>
        {
            Runtime.Current.Run(((TableStore)Framework.GetInstance().GetTableStore()).LoadRows<RowFeverNew>("Table/FeverNew"));
            view.Open();
            view.SetUp(1, 5);
        });
        Add<UILoading>("", view => view.ShowLoading(""));
        Add<UILoading>("end", view =>
        {
            view.ShowLoading("");
            Runtime.Current.Step(0.5);
            view.HideLoading();
        });
    }

    public static IEnumerable<string> Names => all.Keys;

    /// <summary>Opens the view and fills it with its sample, if it has one.</summary>
    public static void Show(string name, Entity view)
    {
        if (all.TryGetValue(name, out var fill))
        {
            fill(view);
            return;
        }
        try
        {
            view.Get<UIObject>()?.Open();
        }
        catch (InvalidOperationException) when (!DataBase.HasLoaded)
        {
            // Nobody plays here, so nothing but the layout can fill the view.
        }
        foreach (var part in view.GetAllInChildren<UIObject>())
            part.Enabled = false;   // else they would look for the player in each frame
    }

    private static void Add<T>(string sample, Action<T> fill)
        where T : UIObject => all.Add(sample.Length == 0 ? typeof(T).Name : $"{typeof(T).Name}/{sample}", view => fill(view.Get<T>()!));
}
