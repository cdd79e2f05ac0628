/*
 * Turns the binary form of scripts into trees of nodes and runs them by name. Load reads each
 * function through ReadNode, which takes a node's code, finds its factory and lets that read the
 * payload; factories call ReadNode again for children, so the recursion follows the tree. Node
 * kinds have to be added before a Load that uses them, while functions are looked up when they are
 * called.
 */
namespace Ostrel;

public static partial class Script
{
    /// <summary>The functions of a game and the kinds of nodes that they are built from.</summary>
    public sealed class Registry
    {
        /// <summary>Reads the payload of one node; its children come through <see cref="ReadNode"/>.</summary>
        public delegate INode NodeFactory(Registry registry, VeskReadStream stream);

        /// <summary>Deeper than any content, but not so deep that a damaged file could overflow the stack.</summary>
        private const int MaxDepth = 200;

        private readonly Dictionary<uint, NodeFactory> _binFactories = [];
        private readonly Dictionary<string, INode> _functions = [];
        /// <summary>
        /// Counts the ReadNode calls under way. It belongs to the registry, so two threads must not
        /// read through one registry at once.
        /// </summary>
        private int _depth;

        public Registry()
        {
            AddNode(0, (_, _) => Void.Instance);
            AddNode(1, (_, stream) => new Constant(stream.ReadILEB()));
            AddNode(2, (_, stream) => new Constant(Fixed.From(stream.ReadILEB(), (sbyte)stream.ReadILEB())));
            AddNode(5, Serial.Read);
            AddNode(7, (registry, stream) => new Invoke(registry, stream.ReadString()));
            // Arguments are evaluated left to right, so their order is the order in the stream:
            // condition, then-branch, else-branch.
            AddNode(10, (registry, stream) => new Condition(registry.ReadNode(stream), registry.ReadNode(stream), registry.ReadNode(stream)));
            AddNode(11, (registry, stream) => new While(registry.ReadNode(stream), registry.ReadNode(stream)));
            AddNode(12, (registry, stream) => new Repeat(registry.ReadNode(stream), registry.ReadNode(stream)));
            AddNode(21, (registry, stream) => new Range(registry.ReadNode(stream), registry.ReadNode(stream)));
            AddNode(22, (registry, stream) => new Chance(registry.ReadNode(stream)));
            AddNode(23, Choose.Read);
        }

        public void AddNode(uint nodeId, NodeFactory factory) => _binFactories.Add(nodeId, factory);
        /// <summary>
        /// A name that exists already throws; functions that a Load added before it stay.
        /// </summary>
        public void AddFunc(string name, INode body) => _functions.Add(name, body);
        public bool Contains(string name) => _functions.ContainsKey(name);

        /// <summary>Adds the functions of a registry file: their count, then each function's name and body.</summary>
        public void Load(VeskSpan data)
        {
            var stream = new VeskReadStream(data);
            for (var left = stream.ReadCount(); left > 0; left--)
                AddFunc(stream.ReadString(), ReadNode(stream));
        }

        public INode ReadNode(VeskReadStream stream)
        {
            var code = stream.ReadLEB();
            if (!_binFactories.TryGetValue(code, out var factory))
                throw new KeyNotFoundException($"No node with code {code}");
            // The root is read at depth 0, so 200 levels pass and the 201st throws.
            if (_depth == MaxDepth)
                throw new InvalidDataException("Script nodes are nested too deeply");

            _depth++;
            try
            {
                return factory(this, stream);
            }
            finally
            {
                // Also runs when a factory throws; otherwise failed reads would use up the depth
                // for later ones.
                _depth--;
            }
        }

        public Result InvokeScript(string name, Context context) =>
            TryInvokeScript(name, context, out var result) ? result : throw new KeyNotFoundException($"No script with name {name}");

        public bool TryInvokeScript(string name, Context context, out Result result)
        {
            var isFound = _functions.TryGetValue(name, out var body);
            // A missing function and one that evaluates to 0 give the same result; the return
            // value tells them apart.
            result = body?.Eval(context) ?? Default;
            return isFound;
        }
    }
}
