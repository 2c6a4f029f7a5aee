using Game.Fights;
using Game.UI.Trials;

namespace Game.Rooms.Doors;

/// <summary>Leads to the next floor of the tower, with a trial of one kind.</summary>
public sealed class AEntranceTrial : AEntrance
{
    private List<AEntranceTrialPanel> panels = [];
    private TrialType trialType;

    public override bool IsWayOut => this.GetPlayer()?.GetFixedWeapon() != null;

    protected override void Init() => panels = Entity.GetAllInChildren<AEntranceTrialPanel>();

    public void SetTrialType(TrialType type)
    {
        trialType = type;
        foreach (var panel in panels)
            panel.Entity.SetActive(panel.GetTrialType() == type);
    }

    protected override void ShowInfo() { }

    protected override void OnSelect()
    {
        if (this.GetUIManager().FindPopup<UIPopupEntranceTrial>() is not { } popup)
            return;
        popup.Open();
        popup.SetUp(trialType);
    }
}

/// <summary>The sign of one kind of trial above the gate.</summary>
public sealed class AEntranceTrialPanel : SceneObject
{
    public TrialType trialType;

    public TrialType GetTrialType() => trialType;
}

/// <summary>Shares the trials on offer out among the gates below it.</summary>
public sealed class AEntranceTrialSelector : SceneObject, IRoomSetupable
{
    public Task RoomSetup()
    {
        var entrances = Entity.GetAllInChildren<AEntranceTrial>();
        var offer = DataBase.Current.GetDungeon().GetRoguelike().GetEntranceTrials(entrances.Count);
        for (var i = 0; i < entrances.Count; i++)
        {
            if (i < offer.Count)
                entrances[i].SetTrialType(offer[i]);
            entrances[i].Entity.SetActive(i < offer.Count);
        }
        return Task.CompletedTask;
    }
}
