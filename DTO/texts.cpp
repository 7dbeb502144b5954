#include "DTO/families.h"
#include "DTO/records.h"

// clang-format off
#define CLASSES(X) \
    X(DTOImageWord) \
    X(DTOImageWordList) \
    X(DTOPMDescription) \
    X(DTOPopupText) \
    X(DTORuntimeText) \
    X(DTOText) \
    X(DTOTextAndImageWithNarration) \
    X(DTOTextDictionary) \
    X(DTOTextDictionaryLang) \
    X(DTOTextVariable) \
    X(DTOTextWithNarration) \
    X(DTOTextWord) \
    X(DTOWord) \
    X(DTOWordsHighlightFont) \
    X(DTOWordsNarrationFolder)
// clang-format on

DEFINE_FAMILY(texts, CLASSES)
