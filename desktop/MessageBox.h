#pragma once

#include "engine/text/Label.h"

#include <functional>
#include <string>
#include <vector>

namespace desktop {

/// A box above the book that the reader answers with a button; one without buttons stays for good. Others
/// wait until it is closed.
class MessageBox : public engine::Node {
public:
    using Answer = std::function<void(int button)>;

    static void open(const std::string& title, const std::string& text,
                     const std::vector<std::string>& buttons, Answer answer);
    /// The one that has the reader's attention, and all touches and keys; or null.
    static MessageBox* getOpen();

    void touchBegan(engine::Point p) { pressed = findButton(p); }
    /// Answers when it is still on the button that was pressed.
    void touchEnded(engine::Point p);
    void confirm() { close(0); }
    /// The last button is the careful one.
    void cancel() { close(int(buttons.size()) - 1); }

    void draw(engine::Renderer& renderer, const engine::Affine& toScreen) override;

private:
    MessageBox(const std::string& title, const std::string& text, const std::vector<std::string>& names,
               Answer answer);
    int findButton(engine::Point p) const;
    void close(int button);
    static void showNext();

    std::vector<engine::Rect> buttons;
    int pressed = -1;
    Answer answer;
};

} // namespace desktop
