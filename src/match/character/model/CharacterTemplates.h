#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "match/character/model/ArmsCoveringTypes.h"
#include "match/character/model/CharacterBuild.h"

/// What bodies, clothes and rackets are made of: assets/characters/templates.json, which art/characters writes.
/// Colours are "RRGGBB".
struct CharacterTemplates {
    struct Body {
        std::string Name;       // also that of the model with skeleton, head and hair
        std::string BareParts;  // the model with hands, arms and legs, one for all men and one for all women
        std::string SkinTone, HairColor;
        float Beard = 0;  // 0 to 1
        CharacterBuild Build;
        std::string Top, Bottom, Shoes;  // worn until the body is dressed

        template <class V> static void Fields(V& v) {
            v("Name", &Body::Name);
            v("BareParts", &Body::BareParts);
            v("SkinTone", &Body::SkinTone);
            v("HairColor", &Body::HairColor);
            v("Beard", &Body::Beard);
            v("Build", &Body::Build);
            v("Top", &Body::Top);
            v("Bottom", &Body::Bottom);
            v("Shoes", &Body::Shoes);
        }
    };

    struct Garment {
        std::string Name;
        std::string Model;
        int UsedColors = 2;
        ArmsCoveringTypes Shows = ArmsCoveringTypes::Arms;
        bool CoversLegs = false;

        template <class V> static void Fields(V& v) {
            v("Name", &Garment::Name);
            v("Model", &Garment::Model);
            v("UsedColors", &Garment::UsedColors);
            v("Shows", &Garment::Shows);
            v("CoversLegs", &Garment::CoversLegs);
        }
    };

    struct Frame {
        std::string Name;
        std::string Model;
        std::string MainColor, SecondColor;

        template <class V> static void Fields(V& v) {
            v("Name", &Frame::Name);
            v("Model", &Frame::Model);
            v("MainColor", &Frame::MainColor);
            v("SecondColor", &Frame::SecondColor);
        }
    };

    std::vector<Body> Bodies;
    std::vector<Garment> Clothes;
    std::vector<Frame> Rackets;

    /// For engine::Resources.
    static CharacterTemplates Parse(std::string_view json);

    template <class V> static void Fields(V& v) {
        v("Bodies", &CharacterTemplates::Bodies);
        v("Clothes", &CharacterTemplates::Clothes);
        v("Rackets", &CharacterTemplates::Rackets);
    }
};
