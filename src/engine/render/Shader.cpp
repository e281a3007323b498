/*
 * Turns GLSL files into shader objects that hold the expanded source and the render state, and
 * shares them by name. Shader::Find looks into one map and on a miss goes through Read, which
 * loads the text and constructs a Shader. The constructor feeds the text to a Preprocessor, which
 * sorts each line into an include, a state or plain source. Bad input throws there, and Read then
 * falls back to the magenta shader.
 */
#include "engine/render/Shader.h"

#include <algorithm>
#include <map>
#include <set>
#include <sstream>

#include "engine/base/Exception.h"
#include "engine/base/Log.h"
#include "engine/base/Statics.h"
#include "engine/storage/Resources.h"

namespace engine {
namespace {

// Not an asset: it must be there when the assets are not.
constexpr std::string_view MagentaSource = R"(//! cull off
#ifdef VERTEX
layout(location = 0) in vec3 position;
uniform mat4 _Model;
uniform mat4 _ViewProjection;
void main() { gl_Position = _ViewProjection * _Model * vec4(position, 1.0); }
#else
out vec4 pixel;
void main() { pixel = vec4(1.0, 0.0, 1.0, 1.0); }
#endif
)";

// Names that failed are kept here too, with the magenta shader, so they are not read again until
// the statics are reset. The transparent std::less<> lets a string_view be looked up without
// building a string.
std::map<std::string, std::shared_ptr<const Shader>, std::less<>> known;
const StaticReset forgetShaders{[] { known.clear(); }};

std::shared_ptr<const std::string> ReadSource(std::string_view name) {
    return Resources::Load<std::string>("shaders/" + std::string(name), ".glsl");
}

/// `words` are in the order of the enumerators.
template <class Enum> Enum Choose(const std::string& word, std::initializer_list<std::string_view> words) {
    const auto found = std::ranges::find(words, word);
    if (found == words.end()) throw Exception("Unknown shader state: " + word);
    // The place in the list becomes the enumerator's value: "test" is second in the depth list, so
    // it gives 1, DepthMode::Test. A change to the order of an enum needs the same change in its
    // list.
    return static_cast<Enum>(found - words.begin());
}

class Preprocessor {
public:
    std::string Source;
    RenderState State;

    void Read(std::string_view text) {
        std::istringstream lines{std::string(text)};
        for (std::string line; std::getline(lines, line);) {
            // Only the very start of a line counts; an indented directive is passed on as plain
            // source.
            if (line.starts_with("#include")) {
                // In #include "Shadow" the quotes stand at 9 and 16, so 16 - 9 - 1 = 6 characters
                // are taken from 10 on.
                Include(line.substr(line.find('"') + 1, line.rfind('"') - line.find('"') - 1));
            } else if (line.starts_with("//!")) {
                ReadState(line.substr(3));
            } else {
                Source += line + '\n';
            }
        }
    }

private:
    void Include(const std::string& name) {
        // The name is noted before its text is read, so a file goes in once at most and two files
        // that include each other do not recurse without end.
        if (!_included.insert(name).second) return;

        const auto text = ReadSource(name);
        if (!text) throw Exception("Missing shader include: " + name);
        // State lines of an included file count as well, and the last one read for a key wins.
        Read(*text);
    }

    void ReadState(const std::string& line) {
        std::string key, word;
        std::istringstream(line) >> key >> word;
        if (key == "queue") {
            State.Queue = Choose<RenderQueue>(word, {"opaque", "sky", "marker", "transparent"});
        } else if (key == "blend") {
            State.Blend = Choose<BlendMode>(word, {"off", "alpha", "premultiplied", "add", "multiply"});
        } else if (key == "depth") {
            State.Depth = Choose<DepthMode>(word, {"write", "test", "off"});
        } else if (key == "cull") {
            State.Cull = Choose<CullMode>(word, {"back", "off"});
        } else {
            throw Exception("Unknown shader state: " + key);
        }
    }

    std::set<std::string> _included;
};

std::shared_ptr<const Shader> Read(std::string_view name) {
    std::shared_ptr<const Shader> shader = Shader::Magenta();
    if (const auto source = ReadSource(name)) {
        // The assignment happens only after the constructor succeeds, so a throw leaves the
        // magenta shader in place.
        Guarded([&] { shader = std::make_shared<Shader>(std::string(name), *source); });
    } else {
        Log::Once(LogLevel::Error, "Missing shader: " + std::string(name));
    }
    return shader;
}

}  // namespace

std::shared_ptr<const Shader> Shader::Find(std::string_view name) {
    auto entry = known.find(name);
    if (entry == known.end()) entry = known.emplace(name, Read(name)).first;
    return entry->second;
}

std::shared_ptr<const Shader> Shader::Magenta() {
    static const auto magenta = std::make_shared<Shader>("Magenta", MagentaSource);
    return magenta;
}

Shader::Shader(std::string name, std::string_view source) : _name(std::move(name)) {
    Preprocessor preprocessor;
    preprocessor.Read(source);
    _source = std::move(preprocessor.Source);
    _state = preprocessor.State;
    // A plain text search over the expanded source: the word also counts in an included file or in
    // a comment.
    _readsShadows = _source.find("SHADOWS") != std::string::npos;
}

}  // namespace engine
