#pragma once

#include "ui/framework/lists/ListView.h"

/// The picture of a racket or a pair of shoes that shows its details when it is pressed. While details are open,
/// selecting another such picture shows that one's.
class ComparedGear : public engine::Button {
public:
    void OnSelect() override;

protected:
    void OnClick() override;

private:
    void ToggleDetails() const;
};

/// The list of a player's last matches. Selecting it closes open details, because matches have none.
class ComparedMatches : public UI::ListView {
public:
    void OnSelect() override;
};
