using TarvexLib;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <param name="root">The effect hangs below.</param>
/// <param name="key">Its template.</param>
public sealed record WeaponEffect(Transform root, string key);

/// <param name="root">Each bullet begins here.</param>
/// <param name="key">The template of one.</param>
public sealed record BulletEffect(Transform root, string key, int count = 1);

/// <summary>A weapon in somebody's hand. It shows shots; who is hit has been decided elsewhere.</summary>
public sealed class ArenaWeaponView : TarvexPoolable
{
    private const float BulletPause = 0.1f;

    private TarvexPool.PackedPoolable<FXPoolable> _currentMuzzle;
    private TarvexPool.PackedPoolable<FXPoolable> _currentShell;

    /// <summary>Below an object that is turned as the weapon lies in the hand.</summary>
    public required MeshRenderer meshRenderer { get; init; }
    public required ArenaWeaponSoundView soundView { get; init; }

    public WeaponEffect? muzzle { get; init; }
    public WeaponEffect? shell { get; init; }
    public BulletEffect? bullet { get; init; }

    /// <summary>Where the left hand belongs.</summary>
    public Transform? hold { get; init; }

    /// <summary>Looks where the weapon shoots.</summary>
    public Transform? shootRoot { get; init; }

    public bool hasShell => shell is not null;

    public void Shoot(TarvexPool pool, ArenaAgentView? target)
    {
        _currentMuzzle = Play(muzzle, pool);
        _currentShell = Play(shell, pool);
        if (bullet is not null)
            ShootBullets(bullet, pool, target).Forget();
    }

    /// <summary>The fight is over: no more smoke.</summary>
    public void StopSfx()
    {
        _currentMuzzle.poolable?.Stop();
        _currentShell.poolable?.Stop();
        (_currentMuzzle, _currentShell) = (default, default);
    }

    private static TarvexPool.PackedPoolable<FXPoolable> Play(WeaponEffect? effect, TarvexPool pool)
    {
        if (effect is null)
            return default;

        var taken = pool.TakePacked<FXPoolable>(effect.key);
        taken.poolable!.transform.SetParent(effect.root, keepsWorldPlace: false);
        taken.poolable.Play();
        return taken;
    }

    private async Task ShootBullets(BulletEffect shots, TarvexPool pool, ArenaAgentView? target)
    {
        var owner = gen;
        for (var i = 0; i < shots.count && gen == owner && isAlive && sceneObject.isActive; i++)
        {
            var bulletView = pool.Take<ProjectileView>(shots.key);
            (bulletView.transform.position, bulletView.transform.rotation) = (shots.root.position, shots.root.rotation);
            bulletView.Run(target);
            await Time.Delay(BulletPause);
        }
    }
}
