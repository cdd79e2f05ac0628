/*
 * Implements the kinds of nodes that script trees are made of; the Registry builds them while it
 * reads a stream. Running a tree means calling Eval on its root, which passes the same Context
 * down to the children it needs. Range, Chance and Choose draw from the context's IQzRandom, so
 * the order of evaluation decides which sample each of them gets.
 */
namespace Ostrel;

public static partial class Script
{
    private sealed class Void : INode
    {
        public static readonly Void Instance = new();

        public Result Eval(Context context) => Default;
    }

    private sealed class Constant(Result value) : INode
    {
        public Result Eval(Context context) => value;
    }

    /// <summary>Evaluates all nodes; the last one's result counts.</summary>
    private sealed class Serial(INode[] nodes) : INode
    {
        public static Serial Read(Registry registry, VeskReadStream stream)
        {
            var nodes = new INode[stream.ReadCount()];
            for (var i = 0; i < nodes.Length; i++)
                nodes[i] = registry.ReadNode(stream);

            return new Serial(nodes);
        }

        public Result Eval(Context context)
        {
            var result = Default;
            foreach (var node in nodes)
                result = node.Eval(context);

            return result;
        }
    }

    /// <summary>Looks the function up when it runs, so functions may call each other in any order.</summary>
    private sealed class Invoke(Registry registry, string name) : INode
    {
        public Result Eval(Context context) => registry.InvokeScript(name, context);
    }

    /// <summary>
    /// Evaluates one branch and leaves the other alone, so that one's effects and random draws
    /// don't happen. Any nonzero condition is true, even a negative one.
    /// </summary>
    private sealed class Condition(INode condNode, INode thenNode, INode elseNode) : INode
    {
        public Result Eval(Context context) => condNode.Eval(context).isTrue ? thenNode.Eval(context) : elseNode.Eval(context);
    }

    private sealed class While(INode condition, INode script) : INode
    {
        public Result Eval(Context context)
        {
            while (condition.Eval(context).isTrue)
                script.Eval(context);

            return Default;
        }
    }

    private sealed class Repeat(INode count, INode script) : INode
    {
        public Result Eval(Context context)
        {
            // The count is evaluated once and loses its fraction: 2.9 runs the script twice, 0 or
            // less not at all.
            for (var left = (int)(double)count.Eval(context); left > 0; left--)
                script.Eval(context);

            return Default;
        }
    }

    /// <summary>A whole number between two bounds, both included.</summary>
    private sealed class Range(INode min, INode max) : INode
    {
        public Result Eval(Context context)
        {
            // The casts cut towards zero, so bounds of 1.9 and 4.2 give 1 to 4.
            var lo = (int)(double)min.Eval(context);
            var hi = (int)(double)max.Eval(context);
            return context.Get<IQzRandom>().Range(lo, hi);
        }
    }

    /// <summary>True with a chance in percent.</summary>
    private sealed class Chance(INode chance) : INode
    {
        public Result Eval(Context context)
        {
            var percent = chance.Eval(context);
            // 12.5 percent has the raw value 1250 and wins for 1250 of 10000 remainders. Even 0
            // percent draws a sample.
            return context.Get<IQzRandom>().PercentChance(percent);
        }
    }

    /// <summary>Evaluates one of its scripts, picked by weight. The first has one hundredth more than its weight: content relies on it.</summary>
    private sealed class Choose(INode[] weights, INode[] scripts) : INode
    {
        private readonly long[] _cache = new long[weights.Length];

        public static Choose Read(Registry registry, VeskReadStream stream)
        {
            var weights = new INode[stream.ReadCount()];
            var scripts = new INode[weights.Length];
            for (var i = 0; i < weights.Length; i++)
                (weights[i], scripts[i]) = (registry.ReadNode(stream), registry.ReadNode(stream));

            return new Choose(weights, scripts);
        }

        public Result Eval(Context context)
        {
            var total = 0L;
            for (var i = 0; i < weights.Length; i++)
                total += _cache[i] = weights[i].Eval(context).value.raw;

            // Returns before drawing, so a total of 0 leaves the random sequence as it was.
            if (total == 0)
                return Default;

            var sample = context.Get<IQzRandom>().Sample();
            var range = (int)total;
            // A nonzero total whose low 32 bits are 0 can become 0 in the cast, and a remainder by
            // 0 would throw.
            long rest = range == 0 ? sample : sample % range;
            for (var i = 0; i < weights.Length; i++)
            {
                rest -= _cache[i];
                // With raw weights 100 and 100, rest starts at 0 to 199: 0 to 100 pick the first
                // script, 101 to 199 the second.
                if (rest <= 0)
                    return scripts[i].Eval(context);
            }

            return Default;
        }
    }
}
