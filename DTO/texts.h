#pragma once

/// Texts, their words and their narration, and the messages of the app.
#include "DTO/text/DTOImageWord.h"
#include "DTO/text/DTOImageWordList.h"
#include "DTO/text/DTOPMDescription.h"
#include "DTO/text/DTOPopupText.h"
#include "DTO/text/DTORuntimeText.h"
#include "DTO/text/DTOText.h"
#include "DTO/text/DTOTextAndImageWithNarration.h"
#include "DTO/text/DTOTextDictionary.h"
#include "DTO/text/DTOTextDictionaryLang.h"
#include "DTO/text/DTOTextVariable.h"
#include "DTO/text/DTOTextWithNarration.h"
#include "DTO/text/DTOTextWord.h"
#include "DTO/text/DTOWord.h"
#include "DTO/text/DTOWordsHighlightFont.h"
#include "DTO/text/DTOWordsNarrationFolder.h"
