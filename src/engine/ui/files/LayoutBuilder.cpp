#include "engine/ui/files/LayoutBuilder.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {
namespace {

struct Meaning {
    std::string_view Word, Class;
};

constexpr Meaning LayoutKinds[] = {
    {"row", "HorizontalGroup"}, {"column", "VerticalGroup"}, {"grid", "GridGroup"}, {"picker", "PickerGroup"}};

/// Attributes that bring their component with them.
constexpr Meaning ImpliedClasses[] = {{"opacity", "CanvasGroup"}, {"key", "Localizer"}, {"animator", "UiAnimator"}};

struct StatePrefix {
    std::string_view Word;
    std::optional<ControlState> State;  // none: on
};

constexpr StatePrefix StatePrefixes[] = {{"on", std::nullopt},
                                         {"highlighted", ControlState::Highlighted},
                                         {"pressed", ControlState::Pressed},
                                         {"disabled", ControlState::Disabled}};

/// Keeps the subscriptions that the file asks for as long as their events live.
class FileListeners : public Component {
public:
    void Keep(Connection connection) { WhileAlive += std::move(connection); }
};

std::vector<std::string_view> ClassNamesOf(const LayoutNode& node) {
    std::vector<std::string_view> names{"RectTransform"};
    // The group comes early: other components may build on what it has arranged.
    if (const std::string_view kind = node.Value("layout"); !kind.empty()) {
        const auto known = std::ranges::find(LayoutKinds, kind, &Meaning::Word);
        names.push_back(known == std::end(LayoutKinds) ? kind : known->Class);
    }
    for (const std::string_view name : Words(node.Value("class"))) names.push_back(name);
    for (const Meaning& implied : ImpliedClasses) {
        if (node.Find(implied.Word)) names.push_back(implied.Class);
    }
    return names;
}

bool IsAboutAState(const LayoutNode::Attribute& attribute) {
    return attribute.Name.find('.') != std::string::npos;
}

}  // namespace

const std::string* LayoutBuilder::Built::Use(std::string_view attribute) {
    const auto found = std::ranges::find(Node->Attributes, attribute, &LayoutNode::Attribute::Name);
    if (found == Node->Attributes.end()) return nullptr;
    IsUsed[found - Node->Attributes.begin()] = true;
    return &found->Value;
}

void LayoutBuilder::Build(SceneObject& root) {
    Create(*_recipe._node, nullptr, &root);

    // Children first: a control's own values then win over those of its parts.
    const auto forEachField = [this](auto kind, auto step) {
        for (auto built = _built.rbegin(); built != _built.rend(); ++built) {
            for (const Member& member : built->Members) {
                for (const LayoutField& field : member.Class->Fields) {
                    if (field.*kind) (this->*step)(*built, member, field);
                }
            }
        }
    };
    forEachField(&LayoutField::Refer, &LayoutBuilder::Refer);
    forEachField(&LayoutField::SetTemplate, &LayoutBuilder::Refer);
    forEachField(&LayoutField::SetValue, &LayoutBuilder::SetValue);
    forEachField(&LayoutField::SetValue, &LayoutBuilder::FollowState);
    forEachField(&LayoutField::Connect, &LayoutBuilder::Connect);
    for (Built& built : _built) Finish(built);
}

LayoutBuilder::Built& LayoutBuilder::Create(const LayoutNode& node, Built* parent, SceneObject* object) {
    Built& built = _built.emplace_back(Built{&node, parent, object});
    if (!object) return built;

    built.IsUsed.resize(node.Attributes.size());
    for (const char* attribute : {"name", "field", "class", "layout", "template"}) built.Use(attribute);
    object->Name = node.Find("name") ? node.Value("name") : node.Tag;
    AddComponents(built);
    for (const LayoutNode& child : node.Children) {
        built.Children.push_back(&Create(child, &built, child.IsTemplate() ? nullptr : &object->CreateChild("")));
    }
    return built;
}

void LayoutBuilder::AddComponents(Built& built) {
    std::vector<std::pair<std::unique_ptr<Component>, const LayoutClassInfo*>> made;
    for (const std::string_view name : ClassNamesOf(*built.Node)) {
        const LayoutClassInfo* info = LayoutClassInfo::Find(name);
        if (!info) {
            Report(built, Format("there is no class {0}", name));
            continue;
        }
        if (std::ranges::any_of(made, [info](const auto& other) { return info->IsInstance(*other.first); })) continue;

        // <Button class="CustomButton"> is one button: a derived class takes the place of its base.
        std::unique_ptr<Component> component = info->Make();
        std::erase_if(made, [&component](const auto& other) { return other.second->IsInstance(*component); });
        made.emplace_back(std::move(component), info);
    }
    for (auto& [component, info] : made) built.Members.push_back({&built.Object->Add(std::move(component)), info});
}

LayoutBuilder::Built* LayoutBuilder::FindBelow(const Built& owner, const Built& top, std::string_view name) const {
    std::vector<Built*> nearestFirst = top.Children;
    for (std::size_t i = 0; i < nearestFirst.size(); ++i) {
        Built* candidate = nearestFirst[i];
        const LayoutNode& node = *candidate->Node;
        const bool isInSight = node.PartOf == owner.Node->Id || node.PartOf == owner.Node->PartOf;
        if (isInSight && (node.Value("name") == name || node.Value("field") == name)) return candidate;
        nearestFirst.insert(nearestFirst.end(), candidate->Children.begin(), candidate->Children.end());
    }
    return nullptr;
}

void LayoutBuilder::Refer(Built& built, const Member& member, const LayoutField& field) {
    const auto report = [&](std::string_view fault) {
        Report(built, Format("{0}::{1} {2}", member.Class->Name, field.Name, fault));
    };

    const std::string* pointer = built.Use(field.Name);
    Built* target = nullptr;
    if (!pointer) {
        target = built.Node->Value("field") == field.Name ? &built : FindBelow(built, built, field.Name);
    } else if (pointer->starts_with('#')) {
        const std::string_view name = std::string_view(*pointer).substr(1);
        target = _built.front().Node->Value("name") == name ? &_built.front() : FindBelow(built, _built.front(), name);
    }
    if (!target) {
        if (pointer || !field.MayBeAbsent) report("finds no node");
    } else if (static_cast<bool>(field.SetTemplate) != !target->Object) {
        report(field.SetTemplate ? "needs a template" : "cannot refer to a template");
    } else if (field.SetTemplate) {
        field.SetTemplate(*member.Component, TemplateOf(*target));
    } else if (!field.IsList) {
        if (!field.Refer(*member.Component, *target->Object)) report("finds a node of another kind");
    } else {
        for (const Built* child : target->Children) {
            if (!child->Object || child->Node->PartOf != built.Node->PartOf) continue;
            if (!field.Refer(*member.Component, *child->Object)) report("finds a child of another kind");
        }
    }
}

std::vector<Template::Listener> LayoutBuilder::ListenersOf(const Built& built) const {
    std::vector<Template::Listener> listeners;
    for (const Built* above = &built; above; above = above->Parent) {
        for (const Member& member : above->Members) listeners.push_back({member.Component, member.Class});
    }
    listeners.insert(listeners.end(), _recipe._listeners.begin(), _recipe._listeners.end());
    return listeners;
}

Template LayoutBuilder::TemplateOf(const Built& built) const {
    Template recipe;
    recipe._node = {_recipe._node, built.Node};
    recipe._listeners = ListenersOf(built);
    return recipe;
}

void LayoutBuilder::SetValue(Built& built, const Member& member, const LayoutField& field) {
    const std::string* value = built.Use(field.Name);
    if (!value) return;
    try {
        if (field.SetValue(*member.Component, *value)) return;
        Report(built, Format("{0}::{1} cannot read \"{2}\"", member.Class->Name, field.Name, *value));
    } catch (const Exception& fault) {
        Report(built, Format("{0}::{1}: {2}", member.Class->Name, field.Name, fault.what()));
    }
}

void LayoutBuilder::FollowState(Built& built, const Member& member, const LayoutField& field) {
    if (std::ranges::none_of(built.Node->Attributes, IsAboutAState)) return;

    StateLook look;
    for (const StatePrefix& prefix : StatePrefixes) {
        const std::string* value = built.Use(std::string(prefix.Word) + "." + field.Name);
        if (!value) continue;
        if (!field.SetValue(*member.Component, *value)) Report(built, Format("cannot read \"{0}\"", *value));
        if (prefix.State) {
            look.InState.emplace_back(*prefix.State, *value);
        } else {
            look.WhenOn = *value;
        }
    }
    if (!look.WhenOn && look.InState.empty()) return;

    const std::string* usual = built.Use(field.Name);
    Selectable* control = built.Object->GetInParents<Selectable>();
    if (!usual || !control) return Report(built, field.Name + " needs a usual value, and a control to follow");
    look.Usual = *usual;
    look.Apply = [target = Ref(member.Component), &field](const std::string& value) {
        if (target) field.SetValue(*target, value);
    };
    look.Show(ControlState::Normal, /*isOn*/ false);
    control->AddLook(std::move(look));
}

void LayoutBuilder::Connect(Built& built, const Member& member, const LayoutField& field) {
    const std::string* name = built.Use(field.Name);
    if (!name) return;

    for (const auto& [component, info] : ListenersOf(built)) {
        const auto handler = std::ranges::find(info->Fields, *name, &LayoutField::Name);
        if (handler == info->Fields.end() || !handler->Call) continue;
        if (handler->Argument && (!field.Argument || *handler->Argument != *field.Argument)) {
            return Report(built, Format("{0}::{1} does not take what {2} brings", info->Name, *name, field.Name));
        }
        const auto call = [listener = component, &method = handler->Call](const void* argument) {
            if (listener) method(*listener, argument);
        };
        return built.Object->GetOrAdd<FileListeners>().Keep(field.Connect(*member.Component, call));
    }
    Report(built, "there is no handler " + *name);
}

void LayoutBuilder::Finish(Built& built) {
    if (!built.Object) {
        if (!_checksTemplates) return;
        const Template recipe = TemplateOf(built);
        return LayoutBuilder(recipe, _checksTemplates, _faults).Build(built.Parent->Object->CreateChild(""));
    }

    for (std::size_t i = 0; i < built.IsUsed.size(); ++i) {
        if (!built.IsUsed[i]) Report(built, "nothing here has the attribute " + built.Node->Attributes[i].Name);
    }
    for (const Member& member : built.Members) {
        if (member.Class->OnBound && _faults.empty()) member.Class->OnBound(*member.Component);
    }
}

}  // namespace engine
