// The settings of a text that its base classes do not have.
#pragma once

#include <QString>
#include <algorithm>
#include <cmath>

#include "model/document/text/keyword_languages.h"
#include "model/document/text/text_case.h"

namespace orv {

enum class TzelTextLayout : uint8_t { zeltlTop, zeltlCenter, zeltlBottom };

enum class TzelTextOrientation : uint8_t {
  zeltoSystem,
  zeltoLeftToRight,
  zeltoRightToLeft,
  zeltoTopToBottom,
  zeltoBottomToTop
};

enum class TzelTextOrigin : uint8_t {
  zeltoTopLeft,
  zeltoTopMid,
  zeltoTopRight,
  zeltoMidLeft,
  zeltoMidMid,
  zeltoMidRight,
  zeltoBottomLeft,
  zeltoBottomMid,
  zeltoBottomRight
};

// The margins of the box behind a negative text, in millimetres.
struct TzelTextFrame {
  float Up = 0;
  float Down = 0;
  float Left = 0;
  float Right = 0;

  bool operator==(const TzelTextFrame&) const = default;
};

struct TTextValues {
  static constexpr int kLeastSqueeze = 10;
  static constexpr int kMostSqueeze = 1000;

  // Rounds to a hundredth, so that calculating the squeeze from a stored width results in exactly
  // the same value.
  void StoreSqueeze(double value) {
    Squeeze = std::round(std::clamp<double>(value, kLeastSqueeze, kMostSqueeze) * 100) / 100;
  }

  QString Prefix;
  QString Suffix;
  // The width of the glyphs in percent. After resizing, it can have a fraction, so that the text
  // has exactly the requested width.
  double Squeeze = 100;
  float LineSpacing = 0;
  float Tracking = 0;
  float MaxHeight = 0;
  bool Kerning = true;
  bool ForceTextHeight = false;
  bool ForceAsStandalone = false;
  bool Negative = false;
  TzelTextFrame Frame;
  TzelTextLayout Layout = TzelTextLayout::zeltlTop;
  TzelTextOrientation Orientation = TzelTextOrientation::zeltoSystem;
  bool UnicodeInterpretation = true;
  QString Language = QStringLiteral("en-US");
  bool DoNotHyphenate = false;
  bool UseKeyWord = false;
  bool UseGlobalSettingsForKeyWord = true;
  TzelKeyWordLanguages KeyWordLanguages = TzelKeyWordLanguage::zelkwlUser;
  TzelTextFormatting KeyWordFormatting;
};

}  // namespace orv
