/*
 * Simulates and draws the particles of one kind, held in an array whose first count slots are the
 * living ones. Each frame the emitter calls Step before Emit, so newborns first move a frame
 * later. Add rolls a particle's random values once, at birth; Draw works out its size and colour
 * from its age. Place and velocity are in the emitter's space if the kind is attached, otherwise
 * in the world's.
 */
using System.Numerics;
using Vessel.Render;
using Vessel.Ui;

namespace Vessel.Effects;

/// <summary>All living particles of one kind and one emitter.</summary>
public sealed class ParticleCloud(ParticleKind kind, Random random)
{
    private Particle[] _particles = new Particle[16];
    /// <summary>
    /// Fraction of a particle still owed, carried from call to call.
    /// </summary>
    private float _due;

    public ParticleKind kind { get; } = kind;
    public int count { get; private set; }

    public void Clear() => count = 0;

    /// <summary>Lets those be born that are due between two moments after the start.</summary>
    /// <param name="emitter">From the emitter's space into the world.</param>
    public void Emit(float from, float to, in Matrix4x4 emitter)
    {
        foreach (var (time, burst) in kind.bursts)
        {
            // The end is left out, so a burst on the border of two frames is born once, in the
            // later one.
            if (from <= time && time < to)
                Add(burst, emitter);
        }

        // At 30 a second and frames of 0.02 s, the first call owes 0.6 and bears none; the second
        // reaches 1.2, bears one and keeps 0.2.
        _due += kind.perSecond * (to - from);
        var whole = (int)_due;
        _due -= whole;
        Add(whole, emitter);
    }

    public void Step(float seconds)
    {
        // Held at 0: a drag of 5 over 0.3 s would give -0.5 and turn the particle round.
        var keep = MathF.Max(0, 1 - kind.drag * seconds);
        // Backwards, since the last living particle fills a dead one's slot: it has been stepped
        // already and needs no second visit.
        for (var i = count - 1; i >= 0; i--)
        {
            ref var particle = ref _particles[i];
            particle.age += seconds / particle.life;
            if (particle.age >= 1)
            {
                particle = _particles[--count];
                continue;
            }

            particle.velocity = (particle.velocity + kind.pull * seconds) * keep;
            particle.place += particle.velocity * seconds;
            particle.turn += particle.spin * seconds;
        }
    }

    public void Draw(EffectList effects, in Sprite sprite, in Matrix4x4 emitter)
    {
        Span<Vector3> ends = stackalloc Vector3[2];
        for (var i = 0; i < count; i++)
        {
            ref readonly var particle = ref _particles[i];
            var size = particle.size * kind.growth.At(particle.age);
            var color = kind.color.At(particle.age);
            var place = kind.isAttached ? Vector3.Transform(particle.place, emitter) : particle.place;
            if (kind.isFlat)
            {
                effects.Mark(sprite, place, size, color, particle.turn, kind.glow);
                continue;
            }

            if (kind.streak == 0)
            {
                effects.Spot(sprite, place, size, color, particle.turn, kind.glow);
                continue;
            }

            // TransformNormal leaves out the emitter's position, which is no part of a velocity.
            var velocity = kind.isAttached ? Vector3.TransformNormal(particle.velocity, emitter) : particle.velocity;
            (ends[0], ends[1]) = (place, place - velocity * kind.streak);
            effects.Line(sprite, ends, 2 * size, size, color, color, kind.glow);
        }
    }

    private void Add(int number, in Matrix4x4 emitter)
    {
        // 10 alive and 10 new outgrow 16 slots and get 40.
        if (count + number > _particles.Length)
            Array.Resize(ref _particles, (count + number) * 2);

        for (var i = 0; i < number; i++)
        {
            var place = PickInBall() * kind.birthplace;
            var velocity = PickDirection() * kind.speed.Pick(random);
            _particles[count++] = new Particle
            {
                place = kind.isAttached ? place : Vector3.Transform(place, emitter),
                velocity = kind.isAttached ? velocity : Vector3.TransformNormal(velocity, emitter),
                life = MathF.Max(0.001f, kind.life.Pick(random)),
                size = kind.size.Pick(random),
                turn = kind.spin == default ? 0 : random.NextSingle() * MathF.Tau,
                spin = float.DegreesToRadians(kind.spin.Pick(random)) * (random.Next(2) * 2 - 1),
            };
        }
    }

    // Even over the part of a ball that the spread cuts out.
    private Vector3 PickDirection()
    {
        // Equal steps of z cover equal areas of a sphere, so an even pick of z is even over the
        // surface. A spread of 90 gives z from 1 to 0.
        var z = 1 - random.NextSingle() * (1 - MathF.Cos(float.DegreesToRadians(kind.spread)));
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var side = MathF.Sqrt(MathF.Max(0, 1 - z * z));
        return new Vector3(side * cos, side * sin, z);
    }

    private Vector3 PickInBall()
    {
        var z = random.NextSingle() * 2 - 1;
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var side = MathF.Sqrt(1 - z * z);
        // Volume grows with the cube of the radius; without the root, births would crowd at the
        // centre.
        return new Vector3(side * cos, side * sin, z) * MathF.Cbrt(random.NextSingle());
    }

    private struct Particle
    {
        public Vector3 place;
        public Vector3 velocity;
        /// <summary>
        /// Share of its life that has passed; at 1 it is removed.
        /// </summary>
        public float age;
        public float life;
        public float size;
        public float turn;
        public float spin;
    }
}
