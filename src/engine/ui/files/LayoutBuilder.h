#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/ui/files/LayoutClass.h"

namespace engine {

/// Builds one instance of a template: first all objects and components, then their references, their attributes, and
/// last their events, so that the first values raise none.
class LayoutBuilder {
public:
    /// What is wrong is appended to `faults`, and the rest is built all the same.
    LayoutBuilder(const Template& recipe, bool checksTemplates, std::vector<std::string>& faults)
        : _recipe(recipe), _checksTemplates(checksTemplates), _faults(faults) {}

    void Build(SceneObject& root);

private:
    struct Member {
        engine::Component* Component;
        const LayoutClassInfo* Class;
    };

    /// A node and what has become of it.
    struct Built {
        const LayoutNode* Node;
        Built* Parent;
        SceneObject* Object = nullptr;  // none for a template
        std::vector<Built*> Children;
        std::vector<Member> Members;
        std::vector<bool> IsUsed;  // for each attribute

        /// The attribute's value, if it has one, which then counts as known.
        const std::string* Use(std::string_view attribute);
    };

    Built& Create(const LayoutNode& node, Built* parent, SceneObject* object);
    void AddComponents(Built& built);

    void Refer(Built& built, const Member& member, const LayoutField& field);
    Built* FindBelow(const Built& owner, const Built& top, std::string_view name) const;
    Template TemplateOf(const Built& built) const;
    std::vector<Template::Listener> ListenersOf(const Built& built) const;

    void SetValue(Built& built, const Member& member, const LayoutField& field);
    void FollowState(Built& built, const Member& member, const LayoutField& field);
    void Connect(Built& built, const Member& member, const LayoutField& field);

    void Finish(Built& built);
    void Report(const Built& built, const std::string& fault) { _faults.push_back(built.Node->Where() + ": " + fault); }

    const Template& _recipe;
    const bool _checksTemplates;
    std::vector<std::string>& _faults;
    std::deque<Built> _built;  // parents before their children
};

}  // namespace engine
