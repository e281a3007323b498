#pragma once

#include "ui/framework/lists/ListView.h"

/// The picture of a racket or a pair of shoes that shows its details when it is pressed. Open details follow the
/// gamepad from one to the next.
class ComparedGear : public engine::Button {
public:
    void OnSelect() override;

protected:
    void OnClick() override;

private:
    void ToggleDetails() const;
};

/// A player's last matches, to which no details belong.
class ComparedMatches : public UI::ListView {
public:
    void OnSelect() override;
};
