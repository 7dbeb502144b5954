#pragma once

#include "DTO/action/DTOActionByScore.h"
#include "DTO/text/DTOPMScore.h"
#include "Viewer/text/Text.h"

namespace pagemoor {

/// A text that counts points. After every change the first rule whose score was not passed yet says which
/// action runs.
class PMScore : public Text {
public:
    PMScore(Page& page, Ptr<DTOPMScore> dto);
    static Ptr<PMScore> scoreWithDTO(Page& page, Ptr<DTOPMScore> dto) {
        return build<PMScore>(page, std::move(dto));
    }

    void updateScore(int points);
    /// The id of the action for the score that is shown; runs nothing.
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
