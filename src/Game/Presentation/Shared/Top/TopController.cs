using Lumaret.Core;

namespace Lumaret.Presentation.Shared;

/// <summary>
/// The top bar's own sum of the score. It grows when the effects of a placement say so, not when the round counts.
/// </summary>
public sealed class TopController : Component
{
    private readonly List<GameTimer> additions = [];
    private int curUIScore;

    public required BaseTopUIMono TopUIMono { get; set; }

    /// <summary>
    /// Adds points after a delay. Those that are still to come when a round begins belong to the last one and are dropped.
    /// </summary>
    public void AddTopScore(int addScore, bool isNewHigh, float delay)
    {
        additions.RemoveAll(static timer => timer.IsDone);
        additions.Add(Host.Timers.Register(delay, () =>
        {
            curUIScore += addScore;
            TopUIMono.SetScoreUI(curUIScore, isNewHigh);
        }));
    }

    public void OnTopComboChange(int leftStreakStep, int curStreakNum)
    {
        if (Object.IsActiveInTree)
            TopUIMono.SetTopStreakState(leftStreakStep, curStreakNum);
    }

    /// <summary>Shows no score while the next round is not there yet.</summary>
    public void ResetTopUI(int hisBestScore)
    {
        DropAdditions();
        TopUIMono.InitScore(0, hisBestScore, isNewHigh: false);
        TopUIMono.InitTopComboState(0, 0);
    }

    /// <summary>Where the crown of a new best score flies to.</summary>
    public SceneObject GetBestScoreCrownTran() => TopUIMono.BestScoreCrown;

    /// <summary>The crown has arrived.</summary>
    public void ShowCrownCollected() => TopUIMono.ShowCrownCollected();

    protected override void OnCreate()
    {
        Listen<GameStartEvent>(OnGameStart);
        Listen<GameStartAnimatorStartEvent>(OnNewGameStart);
        Listen<TopScoreChangeEvent>(OnTopScoreChange);
        GameUIController.Instance?.SetUILoadingFinish();
        CoroutineHelper.WaitUntil(static () => MainGameManager.Instance.MainGameDataGetter != null, () =>
        {
            if (!IsDestroyed && MainGameManager.Instance.MainGameDataGetter is { } data)
                TopUIMono.InitTopComboState(data.GetStreakLeft(), data.GetStreakNum());
        });
    }

    private void OnGameStart(object? sender, GameStartEvent happened)
    {
        InitScore(happened.CurScore, happened.BestScore, happened.IsNewHigh);
        if (happened.CurStreakNum <= 0)
            TopUIMono.HideStreakEffect();
    }

    private void OnNewGameStart(object? sender, GameStartAnimatorStartEvent happened)
    {
        InitScore(happened.CurScore, happened.BestScore, happened.IsNewHigh);
        TopUIMono.InitTopComboState(0, 0);
    }

    private void OnTopScoreChange(object? sender, TopScoreChangeEvent happened)
    {
        if (happened.IsInitScore)
            InitScore(happened.CurScore, happened.BestScore, isNewHigh: false);
        else
            AddTopScore(happened.AddScore, happened.IsNewHigh, 0);
    }

    private void InitScore(int score, int best, bool isNewHigh)
    {
        DropAdditions();
        curUIScore = score;
        TopUIMono.InitScore(score, best, isNewHigh);
    }

    private void DropAdditions()
    {
        foreach (var timer in additions)
            timer.Cancel();
        additions.Clear();
    }
}
