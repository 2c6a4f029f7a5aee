namespace Game.Data.Runs;

/// <summary>Reads and changes the trials of a run up the tower, and what the room before the next floor offers until the player has chosen.</summary>
public readonly struct RoguelikeDataWrapper(RoguelikeData? data)
{
    private const int MostOfATrial = 4;
    private const float VitHealth = 1.2f;

    private readonly RoguelikeData? _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    private static DungeonHeroDataWrapper Hero => DataBase.Current.GetDungeon().GetHero();

    /// <summary>Books the trial that the player has chosen. The next ready room draws new offers.</summary>
    public void SelectTrial(TrialType trial)
    {
        _data!.weaponIds.Clear();
        _data.entranceTrials.Clear();
        _data.selectedTrials.Add(trial);
        if (trial == TrialType.VIT)
            Hero.SetHealth(Hero.GetHealth() * VitHealth);
    }

    public List<TrialType> GetSelectedTrials() => _data!.selectedTrials;

    public int CountSelectedTrial(TrialType trial)
    {
        var count = 0;
        foreach (var selected in _data!.selectedTrials)
            count += selected == trial ? 1 : 0;
        return count;
    }

    /// <summary>What the tower gives for this floor to a player who has passed the trial that he chose for it.</summary>
    public (int ItemId, int Amount) GetPrize(int stageId) => _data!.selectedTrials is [.., var trial]
        ? (Tables.FindEssence(trial).Id, Tables.FindRoguelikeStageInfo(stageId).RewardItemAmount)
        : default;

    public bool CanSelectTrial(TrialType trial) => CountSelectedTrial(trial) < MostOfATrial;

    /// <summary>The trials behind the entrances of the ready room, drawn once; fewer than asked for when too few can still be chosen.</summary>
    public List<TrialType> GetEntranceTrials(int count)
    {
        if (_data!.entranceTrials.Count != count)
            _data.entranceTrials = [.. Framework.GetInstance().GetRandom().Pick(Enum.GetValues<TrialType>().Where(CanSelectTrial), count)];
        return _data.entranceTrials;
    }

    /// <summary>The weapons on the stands of the ready room, drawn once from those that the player owns: one grade above the gun in his hand.</summary>
    public List<int> GetWeaponChoices(int count)
    {
        if (_data!.weaponIds.Count > 0)   // drawn only once, also when there are fewer than stands: coming back must not bring better offers
            return _data.weaponIds;
        var weapon = Hero.GetFixedWeapon().GetId();
        var grade = Tables.FindItem(weapon).ItemGrade switch
        {
            ItemGrade.A => ItemGrade.S,
            ItemGrade.S or ItemGrade.SS => ItemGrade.SS,
            _ => ItemGrade.A,
        };
        return _data.weaponIds = [.. WeaponNewQueries.PickOwnedFixedWeapons(Tables, grade, count, [weapon])];
    }
}
