namespace Tarvex.Core;

/// <summary>What developers can ask of a server that is not in production: a call for each admin line of input.schema, and this one.</summary>
public partial interface ITarvexAdminOps
{
    void ChangeSpeed(float delta);
}

public sealed partial class TarvexAdminOps(InputEntity input, OperationsSystem opsSystem) : ITarvexAdminOps
{
    private readonly InputEntity _input = input;

    /// <summary>Changes the client's reference data only: the server goes on with its own speed.</summary>
    public void ChangeSpeed(float delta) =>
        opsSystem.world.refsWorld.mobInfoSpace.EnsureEntity(TarvexRefsWorld.PlayerMobId).EnsureStatsComp().speed += (Fixed)delta;
}
