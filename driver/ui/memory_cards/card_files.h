// Manages the image files of memory cards in the driver's folder and in the font downloader's.
// Names and paths are UTF-8.
#pragma once

#include <string>
#include <vector>

#include "driver/ui/frame/page_data.h"

namespace thermui {

// Lists the cards of both folders. A name that exists in both is listed twice, with the suffixes
// "(0)" and "(1)".
std::vector<std::string> ListCardNames(const PageData& data);
std::string ResolveCardImage(const PageData& data, std::string_view name);

// Returns a value from the section "CARD" of a card's image file, or an empty string when the image
// or the key is missing.
std::string ReadCardValue(std::string_view image, std::string_view key);
uint32_t CardKilobytes(std::string_view image);

// The state of a card's image. The values are the numbers of the resource strings that describe it.
enum class CardStatus { Ok = 224, Missing, SourceMissing, SourceNewer, NoCard };
CardStatus GetCardStatus(const PageData& data, std::string_view name);

// Returns the name that the card gets when this image file is installed.
std::string CardNameOf(std::string_view source);

// Installs or deletes an image. Both functions return an error code. When copying fails, an older
// image stays unchanged.
uint32_t InstallCardImage(const PageData& data, const std::string& source);
uint32_t DeleteCardImage(const PageData& data, std::string_view name);

}  // namespace thermui
