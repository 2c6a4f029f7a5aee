namespace Game.Data.Heroes;

public readonly struct RelicSlotDataWrapper(RelicSlotData? data)
{
    private readonly RelicSlotData? _data = data;

    public bool IsValid() => _data != null;

    public int GetId() => _data?.id ?? 0;

    public bool IsEmpty() => GetId() == 0;

    /// <summary>Puts a relic into the slot, or empties it with 0.</summary>
    public void Equip(int id) => _data!.id = id;
}
