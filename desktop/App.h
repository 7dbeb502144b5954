#pragma once

#include "engine/scene/Node.h"

#include <string>
#include <vector>

namespace desktop {

/// An item on the open page, with the values that scripts use and print.
struct Item {
    std::string className, id, name, text;
    engine::Ptr<engine::Node> node;
    int opacity = 255; ///< the opacity with which the item is shown, from 0 to 255
};

/// The interface through which the desktop program controls the app.
class App {
public:
    virtual ~App() = default;

    /// Starts the app and opens the book that is part of the app.
    virtual void launch() = 0;
    /// Closes the open book and removes it from memory. Must be called at the end of the program.
    virtual void end() {}
    virtual void enterBackground() = 0;
    virtual void enterForeground() = 0;

    /// Returns the path of the open book file. It is empty if no book is open.
    virtual std::string getBookFile() const = 0;
    virtual int getPageIndex() const = 0;
    /// Returns the items of the open page in drawing order.
    virtual std::vector<Item> getItems() const = 0;
    /// Returns the page-turning button with this id, or null.
    virtual engine::Ptr<engine::Node> findPageButton(const std::string& /*id*/) const { return nullptr; }

    // --- Functions for book authors in design mode
    virtual bool isInDesignMode() const { return false; }
    /// Opens a page. Returns false if the book has no page with this index.
    virtual bool showPage(int /*index*/) { return false; }
    /// Selects the item with this id. If there is none, clears the selection and returns false.
    virtual bool selectItem(const std::string& /*itemId*/) { return false; }
    /// Multiplies the zoom of the page by a factor.
    virtual void zoomPage(float /*factor*/) {}
    /// Selects the item that is drawn after the selected item. If no item is selected, selects the first
    /// item. After the last item, clears the selection.
    virtual void selectNextItem() {}
};

} // namespace desktop
