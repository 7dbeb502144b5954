#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Pictures to connect with their partners.
class DTOMatchPairs : public DTOPageItemContainer {
    RECORD(DTOMatchPairs, DTOPageItemContainer, "Match Pairs Game")
    LIST(DTOMatchPair, Pairs, "Pairs Container")
    ACTION_ID(OpenedFailId, "On Opened Fail Action Id")
    ACTION_ID(FinishedId, "On Finished Game Action Id")

public:
    /// The first pair that a page designer has not finished, or null.
    Ptr<class DTOMatchPair> getPairWithout2Images() const;
};

} // namespace pagemoor
