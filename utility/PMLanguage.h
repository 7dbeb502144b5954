#pragma once

#include <string>
#include <vector>

/// The languages that a book can speak.
class PMLanguage {
public:
    static std::vector<std::string> GetLanguages() {
        return {"EN-US", "ES-MX", "PT-BR", "FR-FR", "DE-DE", "EL-GR", "HU-HU"};
    }
};
