using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Gear.Heroes;

/// <summary>The way in which a hero fights, with a button that explains all ways of fighting.</summary>
public sealed class UIJob : UIObject
{
    public required Text txtJobName;
    public required Button jobInfo;

    public HeroJob Job { get; private set; }

    protected override void Init() => jobInfo.Clicked += () => this.GetUIManager().FindPopup<UIPopupJobInfo>()?.Open();

    public void SetJob(HeroJob job)
    {
        Job = job;
        txtJobName.SetLocalizedText(job.ToString());
    }
}
