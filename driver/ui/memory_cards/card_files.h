// The images of memory cards, in the driver's folder and in the font downloader's. Names and paths
// are UTF-8.
#pragma once

#include <string>
#include <vector>

#include "driver/ui/frame/page_data.h"

namespace thermui {

// A name that both folders have is listed twice, marked "(0)" and "(1)".
std::vector<std::string> ListCardNames(const PageData& data);
std::string ResolveCardImage(const PageData& data, std::string_view name);

// Empty when the image, or its key, is missing.
std::string ReadCardValue(std::string_view image, std::string_view key);
uint32_t CardKilobytes(std::string_view image);

// The numbers are those of the resource strings.
enum class CardStatus { Ok = 224, Missing, SourceMissing, SourceNewer, NoCard };
CardStatus GetCardStatus(const PageData& data, std::string_view name);

// What the card is called once this file is installed.
std::string CardNameOf(std::string_view source);

// Each returns a result code. An image that is there stays as it was when the copy fails.
uint32_t InstallCardImage(const PageData& data, const std::string& source);
uint32_t DeleteCardImage(const PageData& data, std::string_view name);

}  // namespace thermui
