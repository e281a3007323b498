#include "ui/framework/blocking/LoadingCircleScript.h"

#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<LoadingCircleScript> loadingCircleScriptClass{"LoadingCircleScript"};

void LoadingCircleScript::Show() {
    if (_instance) _instance->Object().SetActive(true);
}

void LoadingCircleScript::Hide() {
    if (_instance) _instance->Object().SetActive(false);
}

void LoadingCircleScript::OnCreate() {
    if (!_instance) _instance = this;
}
