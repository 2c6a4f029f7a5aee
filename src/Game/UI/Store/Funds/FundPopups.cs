namespace Game.UI.Store.Funds;

/// <summary>Pays for dungeons that were cleared.</summary>
[InLobby]
public sealed class UIPopupFundDungeon : UIPopupFund
{
    public override FundCategory Category => FundCategory.Dungeon;
}

/// <summary>Pays for the level of the gun summon.</summary>
[InLobby]
public sealed class UIPopupFundSummonWeaponLevel : UIPopupFund
{
    public override FundCategory Category => FundCategory.SummonWeaponLevel;
}

/// <summary>Pays for the rank of the camp.</summary>
[InLobby]
public sealed class UIPopupFundBaseCampLevel : UIPopupFund
{
    public override FundCategory Category => FundCategory.BaseCampLevel;
}

/// <summary>Pays for relics that were found.</summary>
[InLobby]
public sealed class UIPopupFundRelicCollection : UIPopupFund
{
    public override FundCategory Category => FundCategory.RelicCollection;
}
