namespace Lumaret.Platform;

public static class JobGroupService
{
    extension(GameEntry)
    {
        public static JobGroupComponent JobGroup => Host.Current.Single<JobGroupComponent>();
    }
}
