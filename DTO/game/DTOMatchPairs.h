#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A game in which the reader finds pictures that belong together.
class DTOMatchPairs : public DTOPageItemContainer {
    RECORD(DTOMatchPairs, DTOPageItemContainer, "Match Pairs Game")
    LIST(DTOMatchPair, Pairs, "Pairs Container")
    ACTION_ID(OpenedFailId, "On Opened Fail Action Id")
    ACTION_ID(FinishedId, "On Finished Game Action Id")

public:
    /// Returns the first pair that has fewer than two sprites, or null.
    Ptr<class DTOMatchPair> getPairWithout2Images() const;
};

} // namespace pagemoor
