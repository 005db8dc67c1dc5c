/*
 * Tests a set of game files by running the game without a screen and gathers whatever goes wrong
 * as a list of faults. FindFaults starts two separate hosts, one that reads the assets and one
 * that plays, so that neither is affected by what the other has left behind. Nearly everything
 * passes through Check, which runs one action under the name of a file and turns thrown exceptions
 * and logged errors into faults of that file. The steps of Play build on each other: the first
 * starts the game, a later one begins a level, and the forms at the end show the level that is
 * then under way.
 */
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Templates;
using Lumaret.Features;
using Lumaret.Generation;
using Lumaret.Journey;
using Lumaret.Journey.Presentation;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;

namespace Lumaret;

/// <summary>
/// Finds out whether players can have some files. Games that nobody sees read all of them and play a little, each with the
/// game's own readers.
/// </summary>
public sealed class ContentTrial
{
    /// <summary>
    /// These are names as JourneyAssetUtility takes them, not paths; FileOf turns them into the
    /// file that a fault is reported under.
    /// </summary>
    private const string Levels = "JourneyLevelData/Level", Series = "JourneyLevelData/LevelPara", Blocks = "Block/JourneyBlockResource", Islands = "Island/IslandSetting";

    private readonly HeadlessHost host;
    private readonly AssetTrial trial;

    private ContentTrial(HeadlessHost host) => (this.host, trial) = (host, new AssetTrial(host));

    /// <summary>
    /// This and the next are looked up at each use rather than kept, so they give the data that the
    /// procedure holds at that moment.
    /// </summary>
    private GameData Classic => host.Procedures.GetProcedure<ProcedureGameMain>().GetGameData();

    private JGameData Journey => host.Procedures.GetProcedure<ProcedureRazazorArov>().GetGameData();

    /// <returns>What is wrong, each fault with its file; nothing when players can have them.</returns>
    public static IReadOnlyList<string> FindFaults(AssetFiles files) => [.. FindFaults(files, static trial => trial.Read()), .. FindFaults(files, static trial => trial.Play())];

    private static IEnumerable<string> FindFaults(AssetFiles files, Action<ContentTrial> look)
    {
        // The fixed seed is there so that two trials of the same files deal alike and a fault can
        // be met again.
        var host = new HeadlessHost(LumaretGame.Setup with { Files = files, Seed = 1 });
        host.Single<DebugLog>().IsPrinted = false; // a template that is looked at by itself misses much that it has in the game
        var game = new ContentTrial(host);
        look(game);
        // Closing is part of the trial. If it fails, that is added after the faults found so far
        // instead of hiding them behind an exception.
        try
        {
            host.Dispose();
        }
        catch (Exception e)
        {
            return game.trial.Faults.Append($"The game cannot close: {e.Message}");
        }
        return game.trial.Faults;
    }

    private void Read()
    {
        trial.Draw();
        trial.Play();
        // A table that cannot be read is announced by an event, not thrown to the caller. Throwing
        // here turns the announcement into a failure while the tables below are being checked.
        host.Events.Subscribe<DataTableFailedEvent>(static (_, failed) => throw new InvalidDataException(failed.Reason));
        // The names come from the files that are there, so a new table is tried without being
        // listed here. One that exists with both endings is looked at under each.
        foreach (string ending in new[] { ".bytes", ".txt" })
            foreach (string table in host.Assets.Names("tables", ending))
                Check($"tables/{table}{ending}", () => host.DataTables.LoadDataTable(table, AssetUtility.GetDataTableAsset(table)));
    }

    private void Play()
    {
        // Has to be first, as it starts the game that the later steps use.
        Check("The first round", BeginRound);
        Check("config/MainGameGuidanceDataV2.json", PlayTutorial);
        // Only the points vary here, with the round count held at 1; for the journey below it is
        // the number of trays, with no progress made towards a goal of 1.
        Check("config/block_weight.json", static () => LookForShapes(GameStrategyManager.BlockWeights, new LumaretConditionHelper(),
            static points => new LumaretStrategyData { LumaretConditionData = { Score = points, RoundCount = 1 } }));
        Check("config/journey_block_weight.json", static () => LookForShapes(JourneyStrategyNVDataManager.BlockWeights, new JourneyConditionsHelper(),
            static trays => new JourneyStrategyData(new()
            {
                Board = new int[BoardMask.Size, BoardMask.Size],
                Progress = 0,
                Goal = 1,
                LevelId = 0,
                History = new JStrategyData { JourneyCreateBlockGroupStep = trays },
            })));
        Check("config/revive_switch.json", static () => _ = SecondChanceNV.ReviveSwitch); // this and the next three are asked for in a stuck round only
        Check("config/popup_strategy.json", static () => _ = SecondChanceNV.PopupStrategy);
        Check("config/classic_revive_strategy.json", static () => _ = SecondChanceNV.CommonGameCondition);
        Check("config/journey_revive_strategy.json", static () => _ = SecondChanceNV.JourneyReviveStrategy);
        Check(FileOf(Blocks), static () => JourneyAssetUtility.ReadEachRow<DRJourneyBlockResource>(Blocks));
        Check("config/journey_*.json", static () => _ = new JourneyOffers(nameof(ContentTrial))); // else the first levels would be blamed
        foreach (string asset in AssetsBelow(Series))
            Check(FileOf(asset), () => ReadSeries(asset));
        foreach (string asset in AssetsBelow(Levels))
        {
            Check(FileOf(asset), () => ReadLevels(asset));
            trial.Check(FileOf(asset), () => DealToLevels(asset)); // which may log that a weapon is missing for a crowded board
        }
        // From here on the journey is open and a level is under way, which the map and the forms
        // of a level below rely on.
        Check("The first level", BeginLevel);
        Check(FileOf(Blocks), ShowBlocks);
        Check(FileOf(Islands), ShowIslands);
        Check("tables/JourneyMapSouvenir", ShowSouvenirs);
        Check("The map", ShowMap);
        foreach (var form in Enum.GetValues<UIFormId>().Except([UIFormId.Undefined]))
            Check($"tables/UIForm, {form}", () => OpenForm(form));
    }

    /// <summary>What the game only logs, as it can go on without it, is a fault here.</summary>
    private void Check(string file, Action use) => trial.Check(file, () =>
    {
        // The first Take is called only to empty the log, so that errors left by an earlier step
        // are not put down to this file.
        var log = host.Single<DebugLog>();
        log.Take();
        use();
        // One step of the game belongs to the check, so errors logged during that step still count
        // against this file.
        host.Step();
        // Keeps the error lines alone, without their prefix and each text once; warnings do not
        // make a fault. Several errors end up in one message.
        string[] errors = [.. log.Take().Where(static line => line.StartsWith(Logging.Error, StringComparison.Ordinal)).Select(static line => line[Logging.Error.Length..]).Distinct()];
        if (errors.Length > 0)
            throw new InvalidDataException(string.Join(' ', errors));
    });

    private static string FileOf(string journeyAsset) => Host.Current.Resources.FileOf(JourneyAssetUtility.GetRemoteConfigAsset(journeyAsset));

    /// <summary>
    /// FileOf gives a path from which the extension is cut to get the folder. Each name found there
    /// is put behind the journey folder again, so the results can be passed straight to ReadRows or
    /// FileOf.
    /// </summary>
    private IEnumerable<string> AssetsBelow(string journeyFolder) =>
        host.Assets.Names(Path.ChangeExtension(FileOf(journeyFolder), null), ".json").Select(name => $"{journeyFolder}/{name}");

    /// <summary>As for a player who knows the game.</summary>
    private void BeginRound()
    {
        PlatformBridge.setGranted(false); // nobody is to hear of him
        LumaretGame.Start(host);
        // With the highest guide level the tutorial counts as done and does not get in the way of
        // an ordinary round.
        Classic.PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        host.Run(1);
        WaitForHand(() => host.Root.AllBelow<Button>(), "No button of the first page can be pressed.");
        ProcedureChangeGameMode.ChangeTo(GameMode.Common); // from whatever page comes first
        // Both pages are asked to hide because WaitForHand accepts a group only when nothing that
        // takes presses lies over it.
        GameEntry.Event.Fire(this, HideIslandEvent.Create());
        GameEntry.Event.Fire(this, HideHomePageEvent.Create());
        WaitForHand(Groups, "No round begins with a group that can be taken.");
    }

    /// <summary>
    /// A place in the tray may hold no group and is then passed over.
    /// </summary>
    private IEnumerable<PointerTarget> Groups() =>
        host.Root.AllBelow<BottomUIController>().SelectMany(static tray => tray.GetBlockGroups()).SelectMany(static group => group?.Object.AllBelow<PointerTarget>() ?? []);

    /// <summary>Waits until a player could press one of them: nothing that takes presses lies over it.</summary>
    private void WaitForHand(Func<IEnumerable<PointerTarget>> targets, string fault)
    {
        // Looks up to eleven times with half a second of game time between, so it gives up after
        // five seconds. The targets are asked for anew each time, as the objects may be made only
        // while the game runs.
        for (int patience = 10; !targets().Any(target => host.Pointers.CanReach(target.Object)); patience--)
        {
            if (patience == 0)
                throw new InvalidDataException(fault);
            host.Run(0.5f);
        }
    }

    /// <summary>As a new player who follows the hand.</summary>
    private void PlayTutorial()
    {
        var data = Classic;
        bool canEnd = LumaretGame.HasTray; // it ends with a round, so it is not to blame where none begins
        data.PlayerData.GuideLevel = 0;
        // Plays the part of the player's finger. Each time the tutorial shows where a group should
        // go, the fit is tested against the board as it is now and the group is put there at once,
        // which lets the next lesson come.
        GameEntry.Event.Subscribe<GuidanceShowEvent>((_, asked) =>
        {
            var (x, y) = asked.FingerEndBlockPos;
            if (!data.BasicData.Mask.Fits(Shapes.Get(asked.BlockGroupData.ShapeId).CellsAt(x, y) ?? ulong.MaxValue))
                throw new InvalidDataException($"A group does not fit where the hand leads, {x}, {y}.");
            GameEntry.Event.Fire(this, BlockGroupPutEvent.CreateEvent(BaseBlockGroupEntityData.Create(asked.BlockGroupData, null, default), x, y, default));
        });
        GameEntry.Procedure.ChangeState<ProcedureGuidanceGame>();
        // Goes on while three seconds of game time bring a higher guide level. If the levels read
        // are 0, 1, 2 and again 2, it stops there, so a tutorial that hangs cannot keep the trial
        // running for ever.
        for (int lesson = -1; lesson < data.PlayerData.GuideLevel; host.Run(3)) // as long as he gets on
            lesson = data.PlayerData.GuideLevel;
        if (canEnd && !data.PlayerData.IsGuidanceComplete())
            throw new InvalidDataException("The tutorial does not end.");
    }

    /// <summary>Where no pool of shapes is in use, or one without any, a player gets single cells only.</summary>
    /// <param name="after">A round after so many points, or a level after so many trays.</param>
    private static void LookForShapes(Parameter pools, DefaultConditionsHelper conditions, Func<int, BaseStrategyData> after)
    {
        var entry = new GameStrategyEntry();
        entry.ComparatorComponent.Init(conditions);
        entry.BlockWeightComponent.Init(pools.Text, "", new DefaultBlockWeightHelper(entry));
        // The steps grow by about one percent: every number up to 100 is tried, while at 10,000
        // the next is 10,101. This keeps the early game dense and still reaches a million in a
        // moderate number of steps.
        for (int passed = 0; passed < 1_000_000; passed += 1 + passed / 100)
        {
            entry.ComparatorComponent.UpdateData(after(passed));
            var pool = entry.GetBlockWeights();
            // A pool fails if a shape number lies outside 1 to Shapes.Count, or if no shape other
            // than number 1 has a weight above zero. A pool of shape 1 with weight 5 and shape 2
            // with weight 0 therefore fails.
            if (pool.Any(static shape => shape.BlockId is < 1 or > Shapes.Count) || !pool.Any(static shape => shape is { BlockId: > 1, Weight: > 0 }))
                throw new InvalidDataException($"After {passed} points or trays only single cells come, or shapes that do not exist.");
        }
    }

    private static void ReadSeries(string asset)
    {
        // Sorted by number, the series have to run 0, 1, 2 without a gap or a repeat. With 0, 1
        // and 3 the third is found not to be number 2. Faults are logged rather than thrown, so
        // one check can list all of them.
        foreach (var (number, series) in (JourneyAssetUtility.ReadRows<DRJourneyLevelPara>(asset) ?? []).OrderBy(static series => series.JourneyId).Index())
        {
            if (series.JourneyId != number)
                Logging.LogError($"No series has the number {number}, so nobody would come to {series.LevelConfig}.");
            if (!JourneyAssetUtility.Has($"{Levels}/{series.LevelConfig}"))
                Logging.LogError($"There are no levels {series.LevelConfig}.");
        }
    }

    private static void ReadLevels(string asset)
    {
        var levels = JourneyAssetUtility.ReadEachRow<DRLevelData>(asset) ?? [];
        if (levels.Count == 0)
            Logging.LogError("There are no levels in it.");
        // The place counts unreadable rows too, so one of them does not make all the rows after it
        // look wrongly numbered.
        foreach (var (place, level) in levels.Index())
        {
            if (level == null)
                continue; // which has been logged
            if (level.LevelId != place || !level.HasGoal)
                Logging.LogError($"The level {level.LevelId}, row {place}, cannot be reached or has no goal.");
            // A goal that asks for more of an item than the board and the trays can bring could
            // never be met.
            foreach (var (item, missing) in JGameData.GetMissingItems(level))
                Logging.LogError($"The level {level.LevelId} asks for {missing} more of {item} than board and trays bring.");
        }
    }

    private static void DealToLevels(string asset)
    {
        // Rows that could not be read are dropped here, since ReadLevels has already reported
        // them. All lost levels are gathered first, so that a single fault names them together.
        int[] lost = [.. (JourneyAssetUtility.ReadEachRow<DRLevelData>(asset) ?? []).OfType<DRLevelData>().Where(static level => !JourneyTrays.CanBegin(level)).Select(static level => level.LevelId)];
        if (lost.Length > 0)
            throw new InvalidDataException($"Lost before the first drop: level {string.Join(", ", lost)}.");
    }

    private void BeginLevel()
    {
        // Opens the journey directly, without the play that would otherwise have to unlock it.
        GlobalPlayerData.LTData.IsJourneyOpen = true;
        ProcedureChangeGameMode.ChangeTo(GameMode.Journey);
        host.Run(6); // the banner has gone by then
        // A tip that is still open after this time means that the level is not yet in the player's
        // hands, even if its data says it has started.
        if (!Journey.HasStartedLevel || GameEntry.UI.HasUIForm(UIFormId.JourneyLevelTip))
            throw new InvalidDataException("No level begins.");
        // Any form still open would lie over the tray and make the wait below fail.
        GameEntry.UI.CloseAll(); // the first level is explained
        WaitForHand(Groups, "No group of a level's tray can be taken.");
    }

    /// <summary>Shows levels with all that levels can have.</summary>
    private void ShowBlocks()
    {
        var kinds = (JourneyAssetUtility.ReadEachRow<DRJourneyBlockResource>(Blocks) ?? []).OfType<DRJourneyBlockResource>().ToList();
        // Each view is loaded by itself first, because the levels below lay out only the kinds of
        // depth 0. Kinds without a view leave the name empty.
        foreach (string view in kinds.SelectMany(static kind => new[] { kind.PrefabName, kind.CollectPrefabName }).Where(static view => view != ""))
            GameEntry.Resource.Get<Template>(AssetUtility.GetEntityAsset(view));
        // Each level takes at most as many kinds as the board has cells, so each kind gets a cell
        // of its own.
        foreach (var some in kinds.Where(static kind => kind.Depth == 0).Chunk(BoardMask.Size * BoardMask.Size))
        {
            int[] goals = [.. some.Select(static kind => kind.TargetId).Where(static id => id > 0).Distinct()];
            // A cell is written as 100 × kind + 10 × row + column. With a side of 8, kind 7 in
            // cell 13 stands in row 1, column 5 and becomes 715. This holds only while rows and
            // columns are single digits. Goals 3 and 5 are written as 3,1;5,1.
            Journey.BeginLevel(new DRLevelData
            {
                LevelType = "tovrin",
                LevelGoal = string.Join(';', goals.Select(static id => $"{id},1")),
                LevelInit = [.. some.Select(static (kind, cell) => 100 * kind.Id + 10 * (cell / BoardMask.Size) + cell % BoardMask.Size)],
            });
            // The level was begun in the data only, so the top bar and the board have to be told
            // to show it.
            GameEntry.Event.Fire(this, JTopInitEvent.Create(Journey.JLevelData, isNew: true));
            GameEntry.Event.Fire(this, ChessBlockInitEvent.Create(Journey.BasicData));
            GameEntry.UI.OpenUIForm(UIFormId.JourneyLevelTip, new JourneyLevelTipFormData(Journey.JLevelData, static () => { }));
            host.Run(1);
            foreach (int goal in goals)
                GameEntry.Event.Fire(this, JShowCollectItemFlay.Create(goal, default, delaySeconds: 0));
            host.Run(0.5f);
            // The picture itself is not kept; drawing it is what brings out faults in the views.
            host.Picture().Dispose();
            GameEntry.UI.CloseUIForm(UIFormId.JourneyLevelTip);
        }
    }

    private void ShowIslands()
    {
        var islands = ThemeIslandManager.Instance;
        islands.OnResourceLoaded();
        // The islands are numbered from 0 without a gap, and the first number without settings
        // ends the search.
        for (int id = 0; islands.GetIslandSetting(id) is { } settings; id++)
        {
            var island = GameEntry.Resource.Get<Template>(AssetUtility.GetPrefabAsset(settings.IslandPrefabPath)).Place(host.Root).Get<IslandMono>();
            _ = host.Assets.Get<Sprite>(island.Sky);
            // Find gives null when every building in the order exists on the island, so the
            // pattern matches only a name that is missing.
            if (settings.BuildingOrder.Find(name => island.Building(name) == null) is { } missing)
                throw new InvalidDataException($"{settings.IslandPrefabPath} has no building {missing}.");
            island.Object.Destroy();
        }
    }

    private static void ShowSouvenirs()
    {
        var (obtained, missing) = JourneyMap.Instance.GetSouvenirs();
        // The icon is fetched in the form for a souvenir not yet obtained, whichever list it comes
        // from; the result is dropped, as only the loading is tried.
        foreach (var souvenir in obtained.Concat(missing))
            JourneySouvenirItemUIController.GetIcon(souvenir, isObtained: false);
    }

    private void ShowMap()
    {
        GameEntry.UI.OpenUIForm(UIFormId.JourneyMap);
        host.Run(1);
        host.Picture().Dispose();
    }

    /// <summary>Opens a form. Those of a level show the one under way.</summary>
    private void OpenForm(UIFormId form)
    {
        var level = Journey.JLevelData;
        // Forms that cannot show anything without data get it from the level under way; all others
        // are opened with null.
        object? shown = form switch
        {
            UIFormId.FreeBooster => new FreeBoosterFormData(BoosterModuleManager.Instance.Rotate, default),
            UIFormId.JourneyLevelTip => new JourneyLevelTipFormData(level, static () => { }),
            UIFormId.JourneyCollectionGuidanceForm => new JourneyCollectionGuidanceFormData(level.CurLevelConfig?.LevelType ?? "", Journey.GetChessBoard(), static () => { }),
            UIFormId.RazazorArovOver => new JGameOverFormData(level.CurMode, level.CurHardLevelType, level.CurLevel, level.CurCollectSetting, level.Score, level.CurNeedScore, static () => { }),
            _ => null,
        };
        // Closes the form tried before, which could otherwise cover the buttons of this one.
        GameEntry.UI.CloseAll();
        if (GameEntry.UI.OpenUIForm(form, shown) == null)
            throw new InvalidDataException($"{form} cannot be opened.");
        host.Run(1);
        // Asked for again after a second, since a form may have closed itself by then. That is
        // accepted, except for the form that ends a round.
        var opened = GameEntry.UI.GetUIForm(form);
        if (form == UIFormId.CollectionGameOverForm && opened is not GameOverFormBase)
            throw new InvalidDataException($"{opened?.Object.Name} does not lead from a round to the next.");
        // A form without buttons passes. One that has any needs at least one that can be pressed,
        // or the player would be stuck in it.
        if (opened?.Object.AllBelow<Button>().Any() == true)
            WaitForHand(() => opened.Object.AllBelow<Button>(), $"No button of {form} can be pressed.");
    }
}
