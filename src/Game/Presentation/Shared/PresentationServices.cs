/*
 * Offers the sound component as GameEntry.Sound, looked up at each access.
 */
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

public static class PresentationServices
{
    extension(GameEntry)
    {
        public static MySoundComponent Sound => Host.Current.Single<MySoundComponent>();
    }
}
