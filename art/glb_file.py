"""The container of a binary glTF file. The same content always gives the same bytes."""
import json
import struct

import numpy as np

COMPONENT_TYPES = {np.uint8: 5121, np.int16: 5122, np.uint16: 5123, np.uint32: 5125, np.float32: 5126}
ELEMENT_TYPES = {1: "SCALAR", 2: "VEC2", 3: "VEC3", 4: "VEC4", 16: "MAT4"}


def _layout(values, kind):
    return {"componentType": COMPONENT_TYPES[kind], "count": len(values), "type": ELEMENT_TYPES[values.shape[1]]}


class GlbFile:
    """Whatever adds something returns its number. Arrays have one row for each element."""

    def __init__(self):
        self.tables, self.roots, self._data = {}, [], bytearray()
        self._pool, self._pooled = None, {}

    def add(self, table, **entry):
        self.tables.setdefault(table, []).append(entry)
        return len(self.tables[table]) - 1

    def view(self, data):
        return self.add("bufferViews", buffer=0, byteOffset=self._store(data), byteLength=len(data))

    def accessor(self, values, kind, **more):
        view = self.view(np.ascontiguousarray(values, kind).tobytes())
        return self.add("accessors", bufferView=view, **_layout(values, kind), **more)

    def pooled(self, values, kind, **more):
        """An accessor among thousands of small ones: they share one view, and equal arrays are stored once."""
        if self._pool is None:
            self._pool = self.add("bufferViews", buffer=0)
        data = np.ascontiguousarray(values, kind).tobytes()
        key = (kind, values.shape, data)
        if key not in self._pooled:
            self._pooled[key] = self.add("accessors", bufferView=self._pool, byteOffset=self._store(data),
                                         **_layout(values, kind), **more)
            self.tables["bufferViews"][self._pool]["byteLength"] = len(self._data)
        return self._pooled[key]

    def floats(self, values, bounded=False):
        values = values.astype(np.float32)
        bounds = {"min": values.min(axis=0).tolist(), "max": values.max(axis=0).tolist()} if bounded else {}
        return self.accessor(values, np.float32, **bounds)

    def shares(self, values):
        """Numbers from 0 to 1, in two bytes each."""
        return self.accessor(np.round(np.clip(values, 0, 1) * 0xFFFF), np.uint16, normalized=True)

    def weights(self, values):
        """Shares that add up to exactly 1 in every row, as glTF demands: the largest takes what rounding leaves."""
        whole = np.round(np.clip(values, 0, 1) * 0xFFFF).astype(int)
        whole[np.arange(len(whole)), whole.argmax(axis=1)] += 0xFFFF - whole.sum(axis=1)
        return self.accessor(whole, np.uint16, normalized=True)

    def write(self, path, **asset):
        description = {"asset": {"version": "2.0", **asset}, "scene": 0, "scenes": [{"nodes": self.roots}], **self.tables,
                       "buffers": [{"byteLength": len(self._data)}]}
        text = json.dumps(description, separators=(",", ":")).encode()
        text += b" " * (-len(text) % 4)
        chunks = struct.pack("<I4s", len(text), b"JSON") + text + struct.pack("<I4s", len(self._data), b"BIN") + self._data
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_bytes(struct.pack("<4sII", b"glTF", 2, 12 + len(chunks)) + chunks)

    def _store(self, data):
        """Returns where the bytes begin."""
        start = len(self._data)
        self._data += data + bytes(-len(data) % 4)
        return start
