"""The coarse mesh in which everything is modelled."""
import numpy as np


def blend(*shares):
    """Bone weights from (bone, share) pairs."""
    weights = {}
    for bone, share in shares:
        if share > 1e-4:
            weights[bone] = weights.get(bone, 0) + float(share)
    total = sum(weights.values())
    return {bone: share / total for bone, share in weights.items()}


def sided(bone, side):
    return bone + (".L" if side > 0 else ".R")


class Cage:
    """Points with bone weights, and faces that say what they are part of.

    A face's `region` is one or more words ("cuff", "side band"); colours are given to the words later.
    Faces may wind either way: they are turned outward when the cage is finished.
    """

    def __init__(self):
        self.points, self.weights, self.faces, self.regions = [], [], [], []
        self.normals = {}   # by point, where the true surface is known
        self.shades = {}    # by point: painted brightness, or a factor for each channel
        self.shapes = {}    # by name: the offsets of the points that a blend shape moves

    def add(self, point, weights):
        self.points.append(np.asarray(point, float))
        self.weights.append(weights)
        return len(self.points) - 1

    def ring(self, points, weights):
        """`weights` are the same for all points, a list, or a function of the point."""
        if callable(weights):
            weights = [weights(point) for point in points]
        elif isinstance(weights, dict):
            weights = [weights] * len(points)
        return [self.add(point, w) for point, w in zip(points, weights)]

    def face(self, corners, region):
        self.faces.append([int(corner) for corner in corners])
        self.regions.append(region)

    def bridge(self, a, b, region, closed=True):
        """Quads between two rings.  `region` may be a function of the quad's number; None leaves a hole."""
        for k in range(len(a) if closed else len(a) - 1):
            name = region(k) if callable(region) else region
            if name is not None:
                following = (k + 1) % len(a)
                self.face([a[k], a[following], b[following], b[k]], name)

    def loft(self, rings, region, closed=True):
        for a, b in zip(rings, rings[1:]):
            self.bridge(a, b, region, closed)

    def cap(self, ring, region):
        middle = self.add(np.mean([self.points[i] for i in ring], axis=0), self.weights[ring[0]])
        for k in range(len(ring)):
            self.face([ring[k - 1], ring[k], middle], region)
