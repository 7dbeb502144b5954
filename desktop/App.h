#pragma once

#include "engine/scene/Node.h"

#include <string>
#include <vector>

namespace desktop {

/// Something on the open page, as scripts name and print it.
struct Item {
    std::string className, id, name, text;
    engine::Ptr<engine::Node> node;
    int opacity = 255; ///< of what shows it
};

/// What the player needs of the app that it plays.
class App {
public:
    virtual ~App() = default;

    /// Opens the first book.
    virtual void launch() = 0;
    /// Lets go of everything that was drawn.
    virtual void end() {}
    virtual void enterBackground() = 0;
    virtual void enterForeground() = 0;

    /// The open book's file, below the data folder.
    virtual std::string getBookFile() const = 0;
    virtual int getPageIndex() const = 0;
    /// Of the open page, in drawing order.
    virtual std::vector<Item> getItems() const = 0;
    /// One that turns the pages; null when none has that id.
    virtual engine::Ptr<engine::Node> findPageButton(const std::string& /*id*/) const { return nullptr; }

    // --- What makers of books do beside the page
    virtual bool isDesigned() const { return false; }
    /// False for an index outside the book.
    virtual bool showPage(int /*index*/) { return false; }
    /// False when no item of the page has that id; nothing is selected any more then.
    virtual bool select(const std::string& /*itemId*/) { return false; }
    /// Shows more of the page, or less.
    virtual void zoom(float /*factor*/) {}
    /// The one drawn after the selected one, or the first.
    virtual void selectNext() {}
};

} // namespace desktop
