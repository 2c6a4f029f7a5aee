namespace Game.Data.Heroes;

public sealed class HeroData
{
    public int id;
    public int star;
    public int addSTR;
    public int addVIT;
    public int addDEX;
    public int addINT;
    public int addLUC;
    public RelicSlotData[] relicSlotDatas = [];

    public static HeroData Default(int heroId) => new()
    {
        id = heroId,
        relicSlotDatas =
        [
            RelicSlotData.Default(true),
            RelicSlotData.Default(true),
            RelicSlotData.Default(false),
            RelicSlotData.Default(false),
            RelicSlotData.Default(false),
        ],
    };

    /// <summary>The relic slot at an index. It is made when an old save lacks it.</summary>
    public RelicSlotData GetRelicSlot(int index)
    {
        if (index >= relicSlotDatas.Length)
            Array.Resize(ref relicSlotDatas, index + 1);
        return relicSlotDatas[index] ??= new RelicSlotData();
    }
}

public sealed class RelicSlotData
{
    public int id;        // 0: no relic
    public bool isOpen;   // only used in old saves; now HeroDatas.relicSlotOpens tells which slots are open

    public static RelicSlotData Default(bool isOpen) => new() { isOpen = isOpen };
}
