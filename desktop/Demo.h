#pragma once

#include "desktop/App.h"

namespace desktop {

/// Two small pages without a book: what the engine can draw, to look at and to touch.
class Demo : public App {
public:
    void launch() override;
    void enterBackground() override;
    void enterForeground() override;
    std::string getBookFile() const override { return "demo"; }
    int getPageIndex() const override { return page; }
    std::vector<Item> getItems() const override { return items; }

private:
    void turnTo(int index);
    void show(std::string className, std::string id, engine::Ptr<engine::Node> node, engine::Node& parent,
              engine::Point position);

    int page = -1;
    std::vector<Item> items;
};

} // namespace desktop
