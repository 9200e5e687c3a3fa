namespace Spirefold;

/// <summary>What the board shows about the building that the player holds: with whom it can merge, and whose earnings it would change.</summary>
internal sealed class HeldBuildingMarks(IProtoDatabase protoDB, GameboardModel board, BuildModeModel plan, FeatureMonitoringSystem features)
{
    private ProtoBuilding? held;
    private HashSet<string> items = [];
    private Action<int>? spawnCompass;
    private bool hasLot;

    /// <summary>Where the building was taken from; nothing is marked there. Null for one that comes to the city.</summary>
    public int? MoveOrigin { get; set; }

    // Only what stands in the city can, or comes there by itself.
    private bool CanMerge =>
        (MoveOrigin is not null || hasLot)
        && held?.ConstructionData is { UpgradeTo.Length: > 0, UpgradeXpProgression: BuildingXPProgression.NONE };

    public void Show(string? buildingId, Action<int> spawnMergeCompass)
    {
        held = protoDB.GetDataByTypeAndId<ProtoBuilding>(buildingId ?? "");
        spawnCompass = spawnMergeCompass;
        items = [.. (held?.AreaOfEffect?.Items).EmptyIfNull().Where(static i => i != CityEconomy.CarVisit).Where(features.IsItemUnlocked)];
        if (held is not null && (held.ZoneData?.Type is not (null or ZoneType.FROSTING) || held.AreaOfEffect is not null))
        {
            Darken(0);
        }

        RefreshAll();
    }

    /// <summary>A stored building can merge as long as a lot is free for it.</summary>
    public void ShowStoredPartners()
    {
        hasLot = held is not null && plan.FindLotToMerge(held, default) is not null;
        RefreshAll();
    }

    /// <summary>Marks one tile; its view may have been made anew.</summary>
    public void Refresh(int index)
    {
        if (held is null || index == MoveOrigin || board.Get(index) is not { } tile)
        {
            return;
        }

        if (CanMerge && tile.Id == held.id && !tile.IsUnderConstruction && (QuestHints.EnabledTiles ?? QuestHints.MergeTargets)?.Contains(index) != false)
        {
            MarkPartner(index);
        }

        if (held.AreaOfEffect is { } effect && tile is { Offset: TileReference.O, IsUnderConstruction: false })
        {
            MarkAffected(index, ProtoBuilding.Find(protoDB, tile.Id)!, effect);
        }
    }

    public void Clear()
    {
        (held, hasLot) = (null, false);
        plan.ClearMergeHighlights?.Invoke();
        plan.RestorePlanningAllMaterials?.Invoke();
        plan.RestorePlanningRoadAllMaterials?.Invoke();
        plan.RemoveAllAreaOfEffectFootprints?.Invoke();
    }

    /// <summary>The city is as bright as ever.</summary>
    public void Lighten() => Darken(1);

    private static void Darken(float brightness)
    {
        if (GlobalShaderManager.Instance is { } shaders)
        {
            shaders.MergeFade.Value = brightness;
        }
    }

    private void RefreshAll()
    {
        if (held is not null)
        {
            foreach (var index in board.Data!.Keys)
            {
                Refresh(index);
            }
        }
    }

    private void MarkPartner(int index)
    {
        plan.SwapPlanningMaterials?.Invoke(index, MaterialMapper.MaterialMapType.MERGE_TARGET);
        spawnCompass?.Invoke(index);
        board.AddMergeTargetPick?.Invoke(index);
    }

    private void MarkAffected(int index, ProtoBuilding target, ProtoAreaOfEffect effect)
    {
        var sends = items.Contains(CityEconomy.CarSend) ? (target.AreaOfEffect?.Items).EmptyIfNull().Count(static i => i == CityEconomy.CarVisit) : 0;
        var isSilenced = sends > 0 && effect.Modifier == ProtoEconomyModifierType.ZERO;
        var isChanged = sends > 0 && target.AreaOfEffect!.Amount * (isSilenced ? 1 : effect.Amount) > 0;
        if (effect.IsFor(target) && (isChanged || EarnsAny(target)))
        {
            plan.SpawnAreaOfEffectFootprint?.Invoke(index, !isSilenced);
        }
    }

    private bool EarnsAny(ProtoBuilding target)
    {
        var cars = target.RoutingData;
        return (target.OutingData.OutingTarget && Any(target.OutingData.LootDrops))
            || Any(cars?.LootDepart) || Any(cars?.LootArrive) || Any(cars?.LootArriveCar) || Any(cars?.LootReturn);

        bool Any(ProtoCityLootDrop[]? drops) => drops.EmptyIfNull().Any(d => d.ItemId is { } id && items.Contains(id));
    }
}
