using Game.Fights;
using Game.UI.Tower;

namespace Game.Rooms.Doors;

/// <summary>A gate to the next floor of the tower, with one kind of trial.</summary>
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

public sealed class AEntranceTrialPanel : SceneObject
{
    public TrialType trialType;

    public TrialType GetTrialType() => trialType;
}

/// <summary>Distributes the offered trials among the gates that are its children.</summary>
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
