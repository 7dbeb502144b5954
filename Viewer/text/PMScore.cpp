#include "Viewer/text/PMScore.h"

namespace pagemoor {

PMScore::PMScore(Page& page, Ptr<DTOPMScore> record)
    : Text(page, record), score(record->getInitialValue()), actionsByScore(record->getActionsByScore()) {}

void PMScore::initWithDTO() {
    Text::initWithDTO();
    updateText(getScoreText());
}

void PMScore::updateScore(int points) {
    score += points;
    updateText(getScoreText());
    runActionById(verifyScoreAndExecuteAction());
}

/// Returns the action of the first rule whose score is not lower than the current score. Compatibility:
/// existing books rely on the order of the rules. The "Operator" of a rule has no effect.
std::string PMScore::verifyScoreAndExecuteAction() const {
    auto rule =
        std::ranges::find_if(actionsByScore, [this](const auto& r) { return r->getScore() >= score; });
    return rule == actionsByScore.end() ? std::string() : (*rule)->getAction();
}

} // namespace pagemoor
