#pragma once

#include "engine/text/Label.h"

#include <functional>
#include <string>
#include <vector>

namespace desktop {

/// A message box in front of the book, which the reader closes with a button. A box without buttons cannot be
/// closed. If several boxes are opened, they appear one after the other.
class MessageBox : public engine::Node {
public:
    using AnswerCallback = std::function<void(int button)>;

    static void open(const std::string& title, const std::string& text,
                     const std::vector<std::string>& buttonTexts, AnswerCallback answer);
    /// Returns the visible message box, or null. The visible box receives all touches and keys.
    static MessageBox* getOpen();
    /// Removes all message boxes without an answer, also those that the reader cannot close.
    static void removeAll();

    void touchBegan(engine::Point p) { pressedButton = findButton(p); }
    /// Closes the box if the finger is still on the button that it pressed.
    void touchEnded(engine::Point p);
    void pressFirstButton() { close(0); }
    void pressLastButton() { close(int(buttonAreas.size()) - 1); }

    void draw(engine::Renderer& renderer, const engine::Affine& toScreen) override;

private:
    MessageBox(const std::string& title, const std::string& text, const std::vector<std::string>& buttonTexts,
               AnswerCallback answer);
    int findButton(engine::Point p) const;
    void close(int button);
    static void showNext();

    std::vector<engine::Rect> buttonAreas;
    int pressedButton = -1;
    AnswerCallback onAnswer;
};

} // namespace desktop
