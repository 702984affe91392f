// The colours and flags of one part of a scroll bar.
#pragma once

#include "drawing/properties/published_property.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeScrollbarPart : public TPublisher {
 public:
  struct TValues {
    TColor Color = clScrollBar;
    TColor DisabledColor = clScrollBar;
    TColor DownColor = clScrollBar;
    TColor HotColor = clScrollBar;
    bool Blend = false;  // whether the colours are lightened
    bool Enabled = true;
    bool Visible = true;

    bool operator==(const TValues&) const = default;
  };

  // `published` names the kind of part and defines which of the values are published.
  TZWDeScrollbarPart(const TPropertyTable& published, TValues initial,
                     std::function<void()> changed);
  TZWDeScrollbarPart(const TZWDeScrollbarPart&) = delete;
  TZWDeScrollbarPart& operator=(const TZWDeScrollbarPart&) = delete;

  const TPropertyTable& Published() const override { return FPublished; }

  TColor Color() const { return FValues.Color; }
  void SetColor(TColor value) { Set(FValues.Color, value); }
  TColor DisabledColor() const { return FValues.DisabledColor; }
  void SetDisabledColor(TColor value) { Set(FValues.DisabledColor, value); }
  TColor DownColor() const { return FValues.DownColor; }
  void SetDownColor(TColor value) { Set(FValues.DownColor, value); }
  TColor HotColor() const { return FValues.HotColor; }
  void SetHotColor(TColor value) { Set(FValues.HotColor, value); }
  bool Blend() const { return FValues.Blend; }
  void SetBlend(bool value) { Set(FValues.Blend, value); }
  bool Enabled() const { return FValues.Enabled; }
  void SetEnabled(bool value) { Set(FValues.Enabled, value); }
  bool Visible() const { return FValues.Visible; }
  void SetVisible(bool value) { Set(FValues.Visible, value); }

  void Assign(const TZWDeScrollbarPart& source);

 private:
  template <typename T>
  void Set(T& field, T value) {
    if (field == value) return;
    field = value;
    FChanged();
  }

  const TPropertyTable& FPublished;
  TValues FValues;
  std::function<void()> FChanged;
};

// All parts of a scroll bar with their initial values. The three buttons share their colours.
struct ORVDRAWENGR_EXPORT TZWDeScrollbarParts {
  explicit TZWDeScrollbarParts(const std::function<void()>& changed);

  void Assign(const TZWDeScrollbarParts& source);

  TZWDeScrollbarPart Background;
  TZWDeScrollbarPart ButtonColors;
  TZWDeScrollbarPart ButtonExtra;
  TZWDeScrollbarPart ButtonLeft;
  TZWDeScrollbarPart ButtonRight;
  TZWDeScrollbarPart Icons;
  TZWDeScrollbarPart Thumb;
};

}  // namespace orv
