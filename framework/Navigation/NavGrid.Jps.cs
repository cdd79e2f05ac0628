namespace Ostrel;

public sealed partial class NavGrid
{
    /// <summary>
    /// Looks for a way from turn to turn: cells along a straight run are scanned, and only those are kept where an obstacle ends beside
    /// them. Steps and the length of straight scans are bounded, so every search ends soon.
    /// </summary>
    private sealed class Jps(NavGrid grid)
    {
        private const int Capacity = 128;
        private const int MaxScan = 4;

        private readonly QzHeap<int, int> _queue = new(Capacity);
        private readonly Dictionary<QzIntPoint, int> _nodeIndices = new(Capacity);
        private readonly List<Node> _nodes = new(Capacity);
        private readonly List<bool> _closed = new(Capacity);
        private readonly List<QzIntPoint> _path = new(Capacity);

        private QzIntPoint _dst;
        private NavGridLayer _layer;
        private bool _isRunning;

        /// <summary>The turns from the end back to the start, good until the next search; none if there is nowhere to go.</summary>
        public IReadOnlyList<QzIntPoint> Find(QzIntPoint src, QzIntPoint dst, NavGridLayer layer, uint steps)
        {
            if (_isRunning)
                throw new InvalidOperationException("Find is already running");

            _isRunning = true;
            (_dst, _layer) = (dst, layer);
            _closed.Clear();
            _nodes.Clear();
            _nodeIndices.Clear();
            _queue.Clear();
            _path.Clear();

            Append(new Node(src, src, 0, GetRest(src)));
            var node = Run(steps);
            for (var dir = QzIntPoint.zero; ; node = _nodes[_nodeIndices[node.parentPos]])
            {
                if (node.dir != dir)
                {
                    dir = node.dir;
                    _path.Add(node.pos);
                }

                if (node.pos == src)
                    break;
            }

            _isRunning = false;
            return _path;
        }

        /// <summary>Answers with the goal, or with the place nearest to it that was reached.</summary>
        private Node Run(uint steps)
        {
            var best = _nodes[0];
            while (steps > 0 && _queue.count > 0)
            {
                var index = _queue.top.item;
                _queue.RemoveTop();
                if (_closed[index])
                    continue;

                _closed[index] = true;
                var node = _nodes[index];
                if (node.rest == 0)
                    return node;
                if (node.rest < best.rest)
                    best = node;

                steps--;
                Expand(node);
            }

            return best;
        }

        private void Expand(Node node)
        {
            var dir = node.dir;
            if (dir == QzIntPoint.zero)
            {
                JumpAxis(node, new(-1, 0));
                JumpAxis(node, new(0, -1));
                JumpAxis(node, new(1, 0));
                JumpAxis(node, new(0, 1));
                JumpDiag(node, new(-1, -1));
                JumpDiag(node, new(-1, 1));
                JumpDiag(node, new(1, 1));
                JumpDiag(node, new(1, -1));
                return;
            }

            // The way round an obstacle that ends beside the run turns off by 45 degrees from a straight run, by 90 from a diagonal one.
            var ahead = QzIntPoint.zero;
            if (dir.x != 0 && dir.y != 0)
            {
                JumpDiag(node, dir);
            }
            else
            {
                JumpAxis(node, dir);
                ahead = dir;
            }

            if (node.isLeftForced)
                JumpDiag(node, ahead + dir.ccwRotated);
            if (node.isRightForced)
                JumpDiag(node, ahead + dir.cwRotated);
        }

        /// <summary>Answers whether the run led to a place worth going on from.</summary>
        private bool JumpAxis(in Node node, QzIntPoint dir)
        {
            var pos = node.pos;
            for (var i = 1; ; i++)
            {
                pos += dir;
                if (IsBlocked(pos))
                    return false;

                var (left, right) = (pos + dir.ccwRotated, pos + dir.cwRotated);
                var isGoal = pos == _dst;
                var isLeftForced = !isGoal && IsBlocked(left) && !IsBlocked(left + dir);
                var isRightForced = !isGoal && IsBlocked(right) && !IsBlocked(right + dir);
                if (isGoal || isLeftForced || isRightForced || i == MaxScan)
                {
                    Append(MakeNode(node, pos, isLeftForced, isRightForced));
                    return true;
                }
            }
        }

        private void JumpDiag(in Node node, QzIntPoint dir)
        {
            var (left, right) = (dir.ccwRotated, dir.cwRotated);
            var (besideLeft, besideRight) = ((left - dir) / 2, (right - dir) / 2);
            for (var pos = node.pos + dir; !IsBlocked(pos); pos += dir)
            {
                if (pos == _dst)
                {
                    Append(MakeNode(node, pos, false, false));
                    return;
                }

                var isLeftForced = IsBlocked(pos + besideLeft) && !IsBlocked(pos + left);
                var isRightForced = IsBlocked(pos + besideRight) && !IsBlocked(pos + right);
                var jump = MakeNode(node, pos, isLeftForced, isRightForced);
                var leadsOn = JumpAxis(jump, new(dir.x, 0)) | JumpAxis(jump, new(0, dir.y));
                if (leadsOn || isLeftForced || isRightForced)
                {
                    Append(jump);
                    return;
                }
            }
        }

        private void Append(in Node node)
        {
            if (!_nodeIndices.TryGetValue(node.pos, out var index))
            {
                index = _nodes.Count;
                _nodes.Add(node);
                _closed.Add(false);
                _nodeIndices.Add(node.pos, index);
            }
            else if (_closed[index] || _nodes[index].weight < node.weight)
            {
                return;
            }
            else
            {
                _nodes[index] = node;
            }

            _queue.Add(index, node.weight);
        }

        private Node MakeNode(in Node parent, QzIntPoint pos, bool isLeftForced, bool isRightForced) =>
            new(pos, parent.pos, (int)((pos - parent.pos).octileMagnitude + parent.passed), GetRest(pos), isLeftForced, isRightForced);

        private int GetRest(QzIntPoint pos) => (int)(_dst - pos).octileMagnitude;

        private bool IsBlocked(QzIntPoint cell) => grid.IsGridBlocked(cell, _layer);
    }

    /// <param name="pos">A cell.</param>
    /// <param name="parentPos">The cell that the way comes from; for the start, the start itself.</param>
    /// <param name="passed">The length of the way.</param>
    /// <param name="rest">The least length that is still to go; 0 only at the goal.</param>
    /// <param name="isLeftForced">An obstacle ends on the left, so that a way round it begins here.</param>
    /// <param name="isRightForced">The same on the right.</param>
    private readonly record struct Node(
        QzIntPoint pos, QzIntPoint parentPos, int passed, int rest, bool isLeftForced = false, bool isRightForced = false)
    {
        public int weight => passed + rest;
        public QzIntPoint dir => (pos - parentPos).manhattanNormalized;
    }
}
