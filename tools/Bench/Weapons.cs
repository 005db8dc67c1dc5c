/*
 * Measures each weapon on the same seeded boards: how often it succeeds in each band of
 * complexity, how often it deals what chance would, and its time and memory. MakeBoards plays a
 * rough game until each band is full, Measure runs one weapon over all boards, and
 * ShareOfRandomOffers compares its shapes with those of weapons 0 and 1204. An Armoury wraps a
 * host and the strategy parts; Aim must give it a board before a weapon is asked, which Use does
 * by itself.
 */
using System.Diagnostics;
using System.Globalization;
using Lumaret.Core;
using Lumaret.Engine;
using Lumaret.Generation;
using Lumaret.Generation.Weapons;
using Lumaret.Studio;

namespace Lumaret.Bench;

/// <summary>Lets every weapon make an offer on the same boards, as a player leaves them who is not always careful.</summary>
internal sealed class Weapons : IMeasurement
{
    /// <summary>
    /// Four bands of 250 make the 1000 boards. The comparison uses its seed as an index into a
    /// band, so BoardsToCompare must not exceed BoardsPerBand.
    /// </summary>
    private const int BoardsPerBand = 250, BoardsToCompare = 25;

    // Up to which complexity a board belongs to a band.
    private static readonly float[] Bands = [100, 200, 300, float.MaxValue];

    /// <summary>
    /// Looked up only for a weapon without a single success. One that is missing here gets a remark
    /// in capitals, so that a new failure stands out.
    /// </summary>
    private static readonly Dictionary<int, string> KnownToFail = new()
    {
        [102] = "never calls itself successful",
        [402] = "succeeds only in a streak, and there is none here",
        [412] = "never calls itself successful",
        [413] = "leaves two shapes to chance",
        [414] = "leaves one shape to chance",
    };

    /// <summary>
    /// Looked up only when all compared offers equal those of chance; a weapon missing here is then
    /// remarked on in capitals.
    /// </summary>
    private static readonly Dictionary<int, string> KnownToBeRandom = new()
    {
        [0] = "is the random offer",
        [1204] = "is the random offer with single cells",
        [1205] = "is the random offer unless all three shapes fit nowhere",
    };

    public string Summary => "success, time and memory of every weapon on 1000 boards, or of those whose ids follow";

    /// <summary>Reads ids of weapons. An unknown one would deal as chance does, and nobody would notice.</summary>
    public static int[] Read(IEnumerable<string> words)
    {
        using var armoury = new Armoury(seed: 0);
        int[] known = [.. armoury.Weapons.Select(static weapon => weapon.WeaponId).Order()];
        return [.. words.Select(Numbers.Read<int>).Select(id => known.Contains(id) ? id
            : throw new MistakeException($"There is no weapon {id}, only {string.Join(", ", known)}."))];
    }

    public void Run(string[] args)
    {
        // Ids are read before the boards are made, so that a wrong one is refused at once. The
        // fixed seed below gives each weapon, and each run of the same code, the same boards.
        int[] chosen = Read(args);
        var boards = MakeBoards(new Random(1));
        Console.WriteLine("                                     success by complexity  as by     time in us       bytes");
        Console.WriteLine("weapon                              <100 <200 <300 more  chance   median    worst  an offer");
        using var armoury = new Armoury(seed: 0);
        // Goes through all weapons by id, so neither the order of the words nor a repeated id
        // changes the table.
        foreach (int id in armoury.Weapons.Select(weapon => weapon.WeaponId).Order())
        {
            if (chosen.Length == 0 || chosen.Contains(id))
                Measure(id, boards);
        }
    }

    private static void Measure(int id, List<int[,]>[] boards)
    {
        // Each weapon gets a new armoury, so that what one leaves in its strategy data does not
        // reach the next.
        using var armoury = new Armoury(seed: 0);
        var weapon = armoury.Weapons.Single(w => w.WeaponId == id);
        foreach (int[,] board in boards.SelectMany(band => band.Take(40))) // lets the code be compiled
            armoury.Use(weapon, board);

        var times = new List<double>();
        int[] successes = new int[boards.Length];
        long allocated = 0;
        for (int band = 0; band < boards.Length; band++)
        {
            foreach (int[,] board in boards[band])
            {
                // Aimed before the readings are taken, so that counting edges and complexity is
                // not charged to the weapon.
                armoury.Aim(board);
                long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
                var result = weapon.GetGeneratedWeapon(armoury.Input);
                times.Add(Stopwatch.GetElapsedTime(start).TotalMicroseconds);
                allocated += GC.GetAllocatedBytesForCurrentThread() - before;
                successes[band] += result.IsSuccess ? 1 : 0;
            }
        }

        double random = ShareOfRandomOffers(id, boards);
        string name = weapon.WeaponStrategyName == "" ? id.ToString(CultureInfo.InvariantCulture) : weapon.WeaponStrategyName;
        string rates = string.Join(' ', successes.Select(count => $"{100.0 * count / BoardsPerBand,4:0}"));
        // The bytes are a mean over all boards, cut to a whole number, while the time is given as
        // median and maximum.
        string costs = $"{Numbers.Median(times),8:0} {times.Max(),8:0} {allocated / times.Count,9}";
        Console.WriteLine($"{name,-35} {rates}  {100 * random,6:0} {costs}{Remark()}");

        string Remark()
        {
            // Total failure is told first, so a weapon that never succeeds gets this remark even
            // if its offers equal those of chance.
            if (successes.Sum() == 0)
                return "  " + KnownToFail.GetValueOrDefault(id, "FAILS ON EVERY BOARD");
            // Comparing with exactly 1 is sound here, as 25 / 25.0 is exact; 24 equal offers give
            // 0.96 and no remark.
            return random == 1 ? "  " + KnownToBeRandom.GetValueOrDefault(id, "ALWAYS OFFERS WHAT CHANCE DOES") : "";
        }
    }

    /// <summary>How often the shapes are those of the random offer or of untouched chance with the same seed.</summary>
    private static double ShareOfRandomOffers(int id, List<int[,]>[] boards)
    {
        int same = 0;
        for (int seed = 0; seed < BoardsToCompare; seed++)
        {
            // Neighbouring seeds take different bands, so that all complexities are compared: seed
            // 6 takes board 6 of band 6 % 4 = 2.
            int[,] board = boards[seed % boards.Length][seed];
            int[] ids = OfferOf(id, seed, board);
            // Order matters: the same shapes in other slots do not count as equal. Matching either
            // of the two random weapons is enough.
            same += ids.SequenceEqual(OfferOf(0, seed, board)) || ids.SequenceEqual(OfferOf(1204, seed, board)) ? 1 : 0;
        }
        return same / (double)BoardsToCompare;
    }

    /// <summary>
    /// Makes a new armoury for each offer, so that weapons compared under one seed start from the
    /// same state. In a shared one the first offer could use up draws and shift the next.
    /// </summary>
    private static int[] OfferOf(int id, int seed, int[,] board)
    {
        using var armoury = new Armoury(seed);
        return armoury.Use(armoury.Weapons.Single(w => w.WeaponId == id), board).GenBlockData.GetBlockIds();
    }

    /// <summary>Boards by band of complexity.</summary>
    private static List<int[,]>[] MakeBoards(Random random)
    {
        var boards = Bands.Select(_ => new List<int[,]>()).ToArray();
        var board = BoardMask.Empty;
        // Goes on until the band that fills slowest has enough; full bands turn further boards
        // away meanwhile.
        while (boards.Any(band => band.Count < BoardsPerBand))
        {
            var shape = Shapes.Get(random.Next(1, WeaponUtility.MaxNormalBlockId + 1));
            var places = shape.Placements.ToArray().Where(place => board.Fits(place.Cells)).ToList();
            if (places.Count == 0)
            {
                // The shape fits nowhere, which ends this game. The shape is dropped, and the next
                // one is drawn for an empty board.
                board = BoardMask.Empty;
                continue;
            }
            // One move in three is any that fits; the others take the place that leaves the lowest
            // number of inner edges.
            var chosen = random.Next(3) == 0
                ? places[random.Next(places.Count)]
                : places.MinBy(place => WeaponHelper.GetInEdgeNum(ToGrid(board.Place(place.Cells, out _))));
            board = board.Place(chosen.Cells, out _);
            int[,] grid = ToGrid(board);
            // Finds the first limit above the value, so a limit itself belongs to the next band:
            // 200 falls into the one up to 300. The last limit takes all that is left.
            var band = boards[Array.FindIndex(Bands, limit => WeaponHelper.GetWeightValue(grid) < limit)];
            // The draw is made only while the band has room. Changing either condition therefore
            // shifts the random sequence and all boards after it.
            if (band.Count < BoardsPerBand && random.Next(3) == 0) // neighbours in time are much alike
                band.Add(grid);
        }
        return boards;
    }

    /// <summary>
    /// Weapons and helpers take an array in which 1 is a taken cell and 0 a free one. Each call
    /// makes a new array, so stored boards do not change as the game goes on.
    /// </summary>
    private static int[,] ToGrid(BoardMask board)
    {
        int[,] grid = new int[BoardMask.Size, BoardMask.Size];
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
                grid[x, y] = board[x, y] ? 1 : 0;
        return grid;
    }

    /// <summary>A game of its own with all weapons, late in a round, when every ordinary shape can come.</summary>
    private sealed class Armoury : IDisposable
    {
        private readonly HeadlessHost host;
        private readonly GameStrategyEntry entry = new();
        private readonly LumaretStrategyData data = new();

        public Armoury(int seed)
        {
            host = new HeadlessHost(new HostSetup { Seed = seed });
            entry.ComparatorComponent.Init(new LumaretConditionHelper());
            entry.WeaponComponent.RegisterAllWeapons();
            entry.BlockWeightComponent.Init(GameStrategyManager.BlockWeights.Text, "", new DefaultBlockWeightHelper(entry));
            data.LumaretConditionData.Score = 10_000;
        }

        public IReadOnlyCollection<BaseWeapon> Weapons => entry.WeaponComponent.Weapons;

        public WeaponInputData Input { get; } = new();

        /// <summary>
        /// Input is reused for all boards, so each value that depends on the board must be set
        /// here, or a weapon would see that of the board before. The comparators are updated last,
        /// when the data hold the new complexity.
        /// </summary>
        public void Aim(int[,] board)
        {
            Input.BoardArr = board;
            Input.CurBoardOutEdge = WeaponHelper.GetOutEdgeNum(board);
            Input.InEdgeNum = WeaponHelper.GetInEdgeNum(board);
            Input.CurComplexity = Input.CurGenComplexity = data.LumaretConditionData.CurComplexity = WeaponHelper.GetWeightValue(board);
            entry.ComparatorComponent.UpdateData(data);
        }

        /// <summary>
        /// Aims and asks in one go, for offers that are not timed.
        /// </summary>
        public WeaponResultData Use(BaseWeapon weapon, int[,] board)
        {
            Aim(board);
            return weapon.GetGeneratedWeapon(Input);
        }

        public void Dispose() => host.Dispose();
    }
}
