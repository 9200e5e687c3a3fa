namespace TransactionSystem;

/// <summary>A transaction whose city may be named as in old batch files.</summary>
public interface ICityTransaction
{
    string? CityId { get; set; }
}

public partial class AcknowledgeMinigameResult : ICityTransaction;

public partial class AcknowledgeVisit : ICityTransaction;

public partial class AdvancePopulation : ICityTransaction;

public partial class BankTapToCollectCurrency : ICityTransaction;

public partial class CheatAddPopulation : ICityTransaction;

public partial class CheatClearVisitData : ICityTransaction;

public partial class CheatModifyTileData : ICityTransaction;

public partial class CheatUnlockAllLandSubdivisions : ICityTransaction;

public partial class CollectBank : ICityTransaction;

public partial class CollectCityCurrency : ICityTransaction;

public partial class CollectCritter : ICityTransaction;

public partial class CollectTapToCollectCurrency : ICityTransaction;

public partial class ConsumeCityVisits : ICityTransaction;

public partial class EmitPopulation : ICityTransaction;

public partial class MergeTiles : ICityTransaction;

public partial class ModifyCity : ICityTransaction;

public partial class NewCity : ICityTransaction;

public partial class PaintBuilding : ICityTransaction;

public partial class SetCityCurrencyPerHour : ICityTransaction;

public partial class SetMinigameResult : ICityTransaction;

public partial class UnlockLandSubdivision : ICityTransaction;

public partial class UpgradeBuilding : ICityTransaction;

public partial class VisitCity : ICityTransaction;
