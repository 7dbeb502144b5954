#pragma once

#include "DTO/action/DTOActionByScore.h"
#include "DTO/text/DTOPMScore.h"
#include "Viewer/text/Text.h"

namespace pagemoor {

/// A text that shows a score. When the score changes, it runs the action that the book defines for the new
/// score.
class PMScore : public Text {
public:
    PMScore(Page& page, Ptr<DTOPMScore> record);
    static Ptr<PMScore> scoreWithDTO(Page& page, Ptr<DTOPMScore> record) {
        return createText<PMScore>(page, std::move(record));
    }

    void updateScore(int points); ///< adds `points` to the score
    /// Returns the id of the action for the current score. Does not run the action.
    std::string verifyScoreAndExecuteAction() const;
    std::string getScoreText() const { return std::to_string(score); }

    using Rules = std::vector<Ptr<DTOActionByScore>>;
    const Rules& getActionsByScore() const { return actionsByScore; }
    void setActionsByScore(Rules rules) { actionsByScore = std::move(rules); }

protected:
    void initWithDTO() override;

private:
    int score;
    Rules actionsByScore;
};

} // namespace pagemoor
