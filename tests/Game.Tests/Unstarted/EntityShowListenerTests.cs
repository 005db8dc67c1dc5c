/*
 * Shows entities, registers listeners for their ids and steps the host, to see which listeners are
 * called once the views are there.
 */
using Lumaret.Presentation.Shared;

namespace Lumaret.Tests.Presentation.Shared;

public class EntityShowListenerTests
{
    private sealed class View : EntityLogic;

    [Fact]
    public void Who_asks_last_for_a_view_is_called_once_and_nobody_for_one_that_is_hidden_again()
    {
        using var host = TestHost.Create();
        var heard = new List<string>();
        void Show(int id, params string[] names)
        {
            host.Entities.ShowEntity(id, typeof(View), AssetUtility.GetEntityAsset("Color2/block_ghost"), "Block");
            foreach (string name in names)
                EntityShowListener.Instance.RegisterListener(id, logic => heard.Add($"{name} {logic.Id}"));
        }

        Show(-1, "first", "second");
        Show(-2, "hidden");
        // Hidden before the first step, so its listener has not been called yet and must not be
        // later.
        host.Entities.HideEntity(-2);
        Assert.Empty(heard);
        host.Step();
        host.Step();
        // The second registration for -1 has taken the place of the first.
        Assert.Equal(["second -1"], heard);
    }
}
