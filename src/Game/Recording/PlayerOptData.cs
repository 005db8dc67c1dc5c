using System.Collections.Concurrent;
using Lumaret.Foundation.Runtime;

namespace Lumaret.Recording;

/// <summary>
/// The record of the round under way. Each step becomes a text when it happens; a worker joins the texts and writes them, so
/// that a step late in a long round costs a frame no more than the first one.
/// </summary>
/// <param name="folder">For this round alone.</param>
internal sealed class PlayerOptData(string folder)
{
    private readonly ConcurrentQueue<string> steps = new();
    private Draft? draft;
    private string? written; // the file that holds the record at present

    private sealed record Draft(string Summary, string File);

    public string Folder => folder;

    /// <summary>All but the steps.</summary>
    public PlayerOptReplayData Summary { get; private set; } = new() { StartTime = TimeTools.GetCurrentMSTime() };

    public int StepCount { get; private set; }

    /// <summary>Whether it is known how the record begins. What happens before is written later.</summary>
    public bool IsReady { get; private set; }

    /// <summary>What has happened before the steps that are added.</summary>
    private string Beginning { get; set; } = "";

    public void Begin(PlayerOptLevelData? level, PlayerOptCreateBlocksStep? tray)
    {
        Summary.levelData = level;
        if (tray != null)
            (Beginning, StepCount) = (PlayerOptJson.Write(tray), StepCount + 1);
        IsReady = true;
    }

    /// <summary>Goes on with what was recorded before the game ended.</summary>
    /// <param name="file">Where it lies.</param>
    public void GoOnWith(PlayerOptReplayData earlier, string beginning, string file)
    {
        (Beginning, StepCount, written) = (beginning, StepCount + earlier.Steps.Count, file);
        (Summary.levelData, Summary.StartTime, Summary.HistoryBestScoreBeforePlay) = (earlier.levelData, earlier.StartTime, earlier.HistoryBestScoreBeforePlay);
        IsReady = true;
    }

    public void Add(PlayerOptReplayStepBase step)
    {
        step.TimeTaken = TimeTools.GetCurrentMSTime();
        steps.Enqueue(PlayerOptJson.Write(step));
        StepCount++;
    }

    /// <param name="file">Its number. When it is another one than before, the older file goes once this one is whole.</param>
    public void Save(string file)
    {
        if (!IsReady)
            return;
        Volatile.Write(ref draft, new Draft(PlayerOptJson.Write(Summary), file));
        GameLoopThread.Instance.AddTask(Write);
    }

    private void Write()
    {
        if (Interlocked.Exchange(ref draft, null) is not { } next)
            return; // written together with an earlier step
        string text = PlayerOptJson.Join(next.Summary, Beginning == "" ? steps : steps.Prepend(Beginning));
        FileUtils.SaveSync2(text, next.File, folder);
        if (written != null && written != next.File && File.Exists(Path.Combine(folder, next.File)))
            File.Delete(Path.Combine(folder, written));
        written = next.File;
    }
}
