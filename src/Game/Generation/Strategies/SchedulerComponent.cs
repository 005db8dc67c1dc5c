namespace Lumaret.Generation;

/// <summary>Chooses between rounds which plan a round follows and which score it aims at.</summary>
public class SchedulerComponent
{
    private DefaultSchedulerHelper? schedulerHelper;
    private IReadOnlyList<SchedulerRule> schedulerRules = [];

    public void Init(string config, DefaultSchedulerHelper helper)
    {
        schedulerRules = helper.ParseConfig(config);
        schedulerHelper = helper;
    }

    public RoundPlanSetting GetRoundPlanSetting(BaseStrategyData data) =>
        schedulerHelper?.GetRoundPlanSetting(schedulerRules, data) ?? new RoundPlanSetting();
}
