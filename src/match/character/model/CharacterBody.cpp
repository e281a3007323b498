#include "match/character/model/CharacterBody.h"

#include "core/runtime/AutobugAssertation.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "data/catalogue/CharacterSkinInfo.h"
#include "data/catalogue/GameDataStorage.h"
#include "data/items/EquipmentItemData.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/renderers/SkinnedMeshRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/ui/events/ClickBody.h"
#include "match/character/model/CharacterCloth.h"
#include "match/character/model/CharacterResourcesLoader.h"
#include "match/character/model/SeenFromAfar.h"
#include "match/referee/Judge.h"

using engine::Color;
using engine::SkinnedMeshRenderer;

namespace {

constexpr float ColliderHeight = 1.85f;
constexpr float ThighRadius = 0.06f, ShinRadius = 0.045f;
constexpr int FramesOfStillCloth = 2;
constexpr float ClothFadeSeconds = 2;

const engine::StaticReset switchClothOn{[] { CharacterBody::IsUseClothSimulation = true; }};

BodyTypes RandomBody(std::vector<BodyTypes> choice, BodyTypes exclude) {
    std::erase(choice, exclude);
    return choice[engine::Random::Cosmetic.Range(0, static_cast<std::int32_t>(choice.size()))];
}

bool Includes(EquipmentSlot slots, EquipmentSlot slot) {
    return (static_cast<int>(slots) & static_cast<int>(slot)) != 0;
}

Color ColorOf(const engine::Ref<ClothingItem>& item, int number) {
    return item ? item->GetColor(number) : Color::White;
}

int ColorsCountOf(const engine::Ref<ClothingItem>& item) {
    return item ? item->usedColorsCount() : 0;
}

}  // namespace

BodyTypes CharacterBody::GetRandomMalePlayerCharacter(BodyTypes exclude) {
    return RandomBody({BodyTypes::AfricanAmerican, BodyTypes::Asian, BodyTypes::Blond, BodyTypes::Player}, exclude);
}

BodyTypes CharacterBody::GetRandomFemalePlayerCharacter(BodyTypes exclude) {
    return RandomBody({BodyTypes::WomanAsian, BodyTypes::WomenAfro, BodyTypes::WomenBrunette}, exclude);
}

void CharacterBody::OnCreate() {
    _animator->BindEvent("ServeHit", std::bind_front(&CharacterBody::ServeHit, this), this);
    _animator->BindEvent("OnHitEnd", std::bind_front(&CharacterBody::OnHitEnd, this), this);
    _animator->BindEvent("OnShotAnimationImpact", std::bind_front(&CharacterBody::OnShotAnimationImpact, this), this);
    WhileAlive += _animator->OnRootMotion.Connect(this, &CharacterBody::OnAnimatorMove);
    WhileAlive += _animator->OnIkPass.Connect(this, &CharacterBody::OnAnimatorIK);
}

void CharacterBody::OnEnable() {
    WhileEnabled += Judge::MatchStart_E.Connect([this] { SetColliderSize(COURT_VIEW_COLLIDER_SIZE); });
    WhileEnabled += Judge::NewServe_E.Connect([this] { _ballGaze = {}; });  // a replay may come here amid a rally
    WhileEnabled += Judge::MatchEnd_E.Connect([this] { SetColliderSize(CLUB_VIEW_COLLIDER_SIZE); });
    SetColliderSize(CLUB_VIEW_COLLIDER_SIZE);
    _IKExecutor.Init(*_animator);
}

void CharacterBody::OnAnimatorMove() {
    _IKExecutor.AnimatorMoveCallback(*_animator, Transform());
    AnimatorMove_E.Raise();
}

void CharacterBody::OnAnimatorIK() {
    _IKExecutor.IKCallback(*_animator);
    _ballGaze.Follow(*_animator);
}

Data::Gender CharacterBody::Gender() const {
    const CharacterSkinInfo* skin = GameDataStorage::FindCharacterSkin(static_cast<std::int32_t>(_bodyType));
    return skin ? skin->Gender : Data::Gender::Male;
}

engine::Transform& CharacterBody::BodyCenter() const {
    return _animator->BoneTransform(engine::Bone::Hips);
}

void CharacterBody::TakeClothingItem(const Data::EquipmentItemData& item) {
    if (IsBodyCombined) return Grid::BugReporter->SendAutoReport("Try Equip Clothing Item On Combined Mesh");

    const engine::SceneObject::Recipe prefab = CharacterResourcesLoader::GetClothesPrefab(item.PrefabName);
    if (!prefab) AutobugAssertation::Fail("Clothes model not found: " + item.PrefabName);
    PutOn(prefab, item.Slot, item.DefaultMainColor, item.DefaultSecondColor);
}

void CharacterBody::PutOn(const engine::SceneObject::Recipe& prefab, EquipmentSlot slot, Color main, Color second) {
    ClothingItem& item = engine::Instantiate<ClothingItem>(prefab, _meshRoot);
    for (std::size_t index = 0; const auto& part : item.ClothingParts) {
        AttachMeshToBody(*part, /*copyBindPoses*/ true);
        part->Material().SetTexture(engine::Material::MainTexture, item.GetClothingTexture(index++));
    }
    item.SetColor(0, main);
    item.SetColor(1, second);

    if (Includes(slot, EquipmentSlot::Top)) {
        DisplayArms(item.ArmsCoveringType());
        DestroyUpperSlotClothing();
        _bodyClothinItem = &item;
    }
    if (Includes(slot, EquipmentSlot::Bottom)) {
        DisplayLegs(!item.IsCoveringLegs());
        DestroyLowerSlotClothing();
        if (!Includes(slot, EquipmentSlot::Top)) _legClothingItem = &item;
    }
    if (Includes(slot, EquipmentSlot::Shoes)) {
        DestroyShoesSlotClothing();
        _shoesClothingItem = &item;
    }
}

void CharacterBody::DestroyUpperSlotClothing() {
    TakeOff(_bodyClothinItem);
}

void CharacterBody::DestroyLowerSlotClothing() {
    TakeOff(_legClothingItem);
}

void CharacterBody::DestroyShoesSlotClothing() {
    TakeOff(_shoesClothingItem);
}

void CharacterBody::TakeOff(const engine::Ref<ClothingItem>& item) {
    if (!item) return;

    for (const auto& part : item->ClothingParts) {
        if (part) DestroyCharacterPart(part->Object());
    }
    Destroy(item->Object());
}

void CharacterBody::SetBodyClothingColor(int number, Color color) {
    if (_bodyClothinItem) _bodyClothinItem->SetColor(number, color);
}

void CharacterBody::SetLegsClothingColor(int number, Color color) {
    if (_legClothingItem) _legClothingItem->SetColor(number, color);
}

void CharacterBody::SetShoesColor(int number, Color color) {
    if (_shoesClothingItem) _shoesClothingItem->SetColor(number, color);
}

Color CharacterBody::GetBodyClothingColor(int number) const {
    return ColorOf(_bodyClothinItem, number);
}

Color CharacterBody::GetLegsClothingColor(int number) const {
    return ColorOf(_legClothingItem, number);
}

Color CharacterBody::GetShoesColor(int number) const {
    return ColorOf(_shoesClothingItem, number);
}

int CharacterBody::GetClothingColorsCount(EquipmentSlot slot) const {
    switch (slot) {
        case EquipmentSlot::Top: return ColorsCountOf(_bodyClothinItem);
        case EquipmentSlot::Bottom: return ColorsCountOf(_legClothingItem);
        case EquipmentSlot::Shoes: return ColorsCountOf(_shoesClothingItem);
        default: return 0;
    }
}

void CharacterBody::SetOwnHeight(bool hasOwnHeight) {
    _hasOwnHeight = hasOwnHeight;
    ShowBuild();
}

void CharacterBody::ShowBuild() {
    CharacterBuild build = _build;
    build.Height = OwnHeight();
    const std::vector<glm::mat4> bindPoses = build.BindPoses(_head->Bones, _head->SharedMesh()->Data().BindPoses);
    for (auto* part : _meshRoot->GetAllInChildren<SkinnedMeshRenderer>()) part->BindPoses = bindPoses;
    ShowHeight();
}

void CharacterBody::ShowHeight() {
    engine::Transform& root = BodyCenter().Object().Parent()->Transform();
    root.SetShownLocal(engine::Placement{root.LocalPosition(), root.LocalRotation(), glm::vec3(ShownHeight())});
}

void CharacterBody::ReplaceOriginalBodyPartsWithGeneral() {
    for (BarePart* part : {&_hands, &_arms, &_armsWithArmpits, &_legs}) {
        if (!part->Shown) continue;

        Display(*part, false);
        Display(*part, true);
    }
}

void CharacterBody::DisplayArms(ArmsCoveringTypes covering) {
    if (covering < ArmsCoveringTypes::Hands || covering > ArmsCoveringTypes::ArmsAndArmpits) return;

    Display(_hands, covering == ArmsCoveringTypes::Hands);
    Display(_arms, covering == ArmsCoveringTypes::Arms);
    Display(_armsWithArmpits, covering == ArmsCoveringTypes::ArmsAndArmpits);
}

void CharacterBody::DisplayLegs(bool show) {
    Display(_legs, show);
}

void CharacterBody::Display(BarePart& part, bool show) {
    if (part.Shown && !show) {
        DestroyCharacterPart(*part.Shown);
    } else if (!part.Shown && show) {
        auto& skin = engine::Instantiate<SkinnedMeshRenderer>(part.Prefab, _meshRoot);
        skin.Material().SetTexture(engine::Material::MainTexture, _skinTexture);
        AttachMeshToBody(skin, /*copyBindPoses*/ true);
        part.Shown = &skin.Object();
    }
}

/// The head tells the skeleton, because it is the one part that a body never loses.
void CharacterBody::AttachMeshToBody(SkinnedMeshRenderer& part, bool copyBindPoses) {
    part.SetSharedMesh(CreateMeshInstance(*part.SharedMesh()));
    part.Bones = _head->Bones;
    part.RootBone = _head->RootBone;
    part.BindPoses = _head->BindPoses;
    if (copyBindPoses) part.SharedMesh()->Edit().BindPoses = _head->SharedMesh()->Data().BindPoses;
}

std::shared_ptr<engine::Mesh> CharacterBody::CreateMeshInstance(const engine::Mesh& mesh) {
    return _meshInstances.emplace_back(std::make_shared<engine::Mesh>(mesh));
}

void CharacterBody::DestroyCharacterPart(engine::SceneObject& part) {
    if (const auto* renderer = part.Get<SkinnedMeshRenderer>()) std::erase(_meshInstances, renderer->SharedMesh());
    Destroy(part);
}

void CharacterBody::DestroyBody() {
    _meshInstances.clear();
    Destroy(Object());
}

void CharacterBody::SetColliderSize(float radius) {
    _collider->Box = {{-radius, 0, -radius}, {radius, ColliderHeight, radius}};
}

void CharacterBody::ResetClothSimulation(bool fadeIn) {
    if (!IsUseClothSimulation || !_cloth) return;

    _cloth->SwitchOff();
    _clothSimulationCounter = FramesOfStillCloth;
    _isFadeInclothSimulation = fadeIn;
}

void CharacterBody::OnFrame() {
    if (_clothSimulationCounter > 0 && --_clothSimulationCounter == 0 && IsUseClothSimulation) {
        _cloth->SwitchOn(_isFadeInclothSimulation ? ClothFadeSeconds : 0);
    }
}

void CharacterBody::OnLateFrame() {
    constexpr float mostGrowth = 0.15f;

    const float growth = 1 + mostGrowth * ShareOfDistance(Transform().ShownPosition());
    if (std::exchange(_growth, growth) != growth) ShowHeight();
}

std::array<CharacterBody::LegCollider, 4> CharacterBody::LegColliders() const {
    using enum engine::Bone;
    const auto between = [this](engine::Bone from, engine::Bone to, float radius) {
        return LegCollider{_animator->BoneTransform(from).ShownPosition(), _animator->BoneTransform(to).ShownPosition(),
                           radius};
    };
    return {between(LeftUpperLeg, LeftLowerLeg, ThighRadius), between(LeftLowerLeg, LeftFoot, ShinRadius),
            between(RightUpperLeg, RightLowerLeg, ThighRadius), between(RightLowerLeg, RightFoot, ShinRadius)};
}

void CharacterBody::SetVisibility(bool visible) {
    for (engine::Renderer* renderer : Object().GetAllInChildren<engine::Renderer>(/*includeInactive*/ true)) {
        renderer->Object().Layer = visible ? engine::layer::Normal : engine::layer::Hidden;
    }
}
