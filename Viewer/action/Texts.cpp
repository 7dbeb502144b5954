#include "Viewer/action/Texts.h"

#include "Viewer/book/Page.h"
#include "Viewer/text/TextWithNarration.h"
#include "engine/system/Files.h"
#include "services/shared/LoginHandler.h"
#include "utility/CharEncode.h"
#include "utility/SetIfDifferent.h"

namespace pagemoor {

using kiv::util::CharEncode;

namespace {

/// An action that ends when a text has been read. If the reading starts again meanwhile, the action waits for
/// the new end.
class WaitForReading final : public engine::Action {
public:
    explicit WaitForReading(float duration) : duration(duration) {}
    Ptr<engine::Action> copy() const override { return make<WaitForReading>(duration); }
    float getDuration() const override { return duration; }
    void seek(engine::Node&, float) override {}

protected:
    void begin(engine::Node&) override {}
    float advance(engine::Node& text, float dt) override {
        const float left = static_cast<TextWithNarration&>(text).getTimeLeft();
        return left > timeTolerance && dt < infiniteDuration ? notFinishedResult
                                                             : std::clamp(-left, 0.0f, dt);
    }

private:
    float duration; ///< the expected duration in seconds
};

/// Replaces the words of a text. If the old words were partly transparent, the new words are opaque. If the
/// text is invisible, for example after a "Fade Out", it stays invisible.
void showNewText(Text& text, const std::string& newText) {
    if (newText == text.getTextWithCodes() && !text.isFullyTransparent()) return;
    text.updateText(newText);
    if (!text.isVisible()) return;
    // A fade that is still running continues. It runs after this timer, and changes the words again in the
    // same frame.
    text.scheduleOnce("showNewWords", 0, [&text](float) {
        // A help text is opaque, but the words at its edges are half transparent. If the opacity of the text
        // were set again, these words would become opaque too.
        if (text.getOpacity() != 255) text.setOpacityOfDrawnNodes(255);
    });
}

} // namespace

Ptr<engine::Action> ActionUpdateText::getBaseAction() {
    auto* text = requireTarget<Text>("ActionUpdateText/ActionUpdateText", 24);
    if (text) showNewText(*text, getRecord().getText());
    return engine::delay(0);
}

Ptr<engine::Action> ActionUpdateEmail::getBaseAction() {
    auto* text = requireTarget<Text>("ActionUpdateText/ActionUpdateEmail/ActionUpdateEmail", 28);
    auto formatted = getFormattedText();
    if (text && kiv::util::setIfDifferent(shownReaderName, formatted)) showNewText(*text, formatted);
    return engine::delay(0);
}

std::string ActionUpdateEmail::getFormattedText() const {
    auto email = LoginHandler::sharedInstance().retrieveEmail();
    auto name = email.substr(0, email.find('@'));
    std::string_view rest = name;
    for (int left = getRecord().getMaxCharacters(); left > 0 && !rest.empty(); --left)
        CharEncode::takeCharacter(rest);
    return rest.empty() ? name : name.substr(0, name.size() - rest.size()) + "...";
}

Ptr<engine::Action> ActionStartNarration::getBaseAction() {
    auto* text = dynamic_cast<TextWithNarration*>(getTarget());
    if (!text && getTarget()) reportUnsuitableTarget(*getTarget());
    if (!text || !text->hasStartTimeForEachWord()) return engine::delay(0);
    constexpr float breath = 0.2f;
    auto read = createCallWithTarget(
        [](PageItem& target) { static_cast<TextWithNarration&>(target).startReading(); });
    return engine::sequence({engine::delay(breath), read, make<WaitForReading>(text->estimateDuration())});
}

Ptr<engine::Action> ActionStartNarration::combineWithSoundAndTiming(Ptr<engine::Action> baseAction) {
    auto run = ActionOf::combineWithSoundAndTiming(std::move(baseAction));
    if (auto* text = dynamic_cast<TextWithNarration*>(getTarget())) text->registerReading(*this, run);
    return run;
}

bool ActionVerifyIfPageHasCustomNarration::isConditionMet() const {
    return engine::files::exists(page.getBook().getCustomNarrationFilePath());
}

void ActionStopNarration::callback(PageItem& target) {
    if (auto* text = dynamic_cast<TextWithNarration*>(&target))
        text->stopReading();
    else if (getRecord().getStopActionFromObjects().empty())
        reportUnsuitableTarget(target);
    for (const auto& id : getRecord().getStopActionFromObjects())
        if (auto* item = findItem(id)) item->stopActionsExceptCurrent(false);
}

} // namespace pagemoor
