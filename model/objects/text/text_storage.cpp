// Saving, undo and published properties of texts.
#include "drawing/xml/lengths.h"
#include "model/base/stored_fields.h"
#include "model/objects/outlines/nearness.h"
#include "model/objects/outlines/object_properties.h"
#include "model/objects/outlines/self_layout.h"
#include "model/objects/text/text.h"

namespace orv {
namespace {

// Settings that are stored with another type, or that belong to the base class.
struct TStoredNumbers {
  int Squeeze;
  float MaxWidth;
  uint16_t Languages;
  uint8_t KeyWordStyle;
  int KeyWordCase;
};

// Reads or writes the settings of a text in the order in which documents store them.
void Keys(auto& values, auto& numbers, auto field) {
  field.Optional("Prefix", values.Prefix);
  field.Optional("Suffix", values.Suffix);
  field("Kerning", values.Kerning);
  field("ForceTextHeight", values.ForceTextHeight);
  field("Interline", values.LineSpacing);
  field("Squeeze", numbers.Squeeze);
  field("Orientation", values.Orientation, TzelTextOrientation::zeltoBottomToTop);
  field("MaxWidth", numbers.MaxWidth);
  field("MaxHeight", values.MaxHeight);
  field("Tracking", values.Tracking);
  field("ForceSA", values.ForceAsStandalone);
  field("Negative", values.Negative);
  field.Optional("UnicodeInterpretation", values.UnicodeInterpretation, true);
  field("UseKeyWord", values.UseKeyWord);
  field("UseGlobalSettingsForKeyWord", values.UseGlobalSettingsForKeyWord);
  field.Optional("KeyWordLanguages", numbers.Languages, uint16_t{1});
  field.Optional("KeyWordStyle", numbers.KeyWordStyle);
  field.Optional("KeyWordCase", numbers.KeyWordCase);
  field.Optional("KeyWordColor", values.KeyWordFormatting.Color, clNone);
  field("TextLanguage", values.Language);
  field("DoNotHyphenate", values.DoNotHyphenate);
  field.Optional("FrameUp", values.Frame.Up);
  field.Optional("FrameDown", values.Frame.Down);
  field.Optional("FrameLeft", values.Frame.Left);
  field.Optional("FrameRight", values.Frame.Right);
}

TStoredNumbers NumbersOf(const TTextValues& values, float maxWidth) {
  return {RoundToEven(values.Squeeze), maxWidth,
          static_cast<uint16_t>(values.KeyWordLanguages.Bits()),
          static_cast<uint8_t>(values.KeyWordFormatting.Style.Bits()),
          static_cast<int>(values.KeyWordFormatting.TextCase)};
}

TPointF ReadRefPoint(pugi::xml_node rect) {
  return {xml::ReadLength(rect, "RefPtX"), xml::ReadLength(rect, "RefPtY")};
}

}  // namespace

void TzelText::SaveKeys(pugi::xml_node node) const {
  const TStoredNumbers numbers = NumbersOf(FValues, FMaxWidth);
  Keys(FValues, numbers, xml::TWriter{node});
  FTextFont.SaveToXML(node.append_child("TFont"));
}

void TzelText::LoadKeys(pugi::xml_node node) {
  // Resets the settings first, because documents omit some keys when they have the default value.
  // Documents do not store the layout, so it is kept.
  const TzelTextLayout layout = FValues.Layout;
  FValues = {};
  FValues.Layout = layout;
  TStoredNumbers numbers = NumbersOf(FValues, 0);
  Keys(FValues, numbers, xml::TReader{node});
  FValues.StoreSqueeze(numbers.Squeeze);
  FMaxWidth = numbers.MaxWidth;
  FValues.KeyWordLanguages = TzelKeyWordLanguages::FromBits(numbers.Languages);
  FValues.KeyWordFormatting.Style = TZWDeUtils::IntegerToFontStyle(numbers.KeyWordStyle);
  FValues.KeyWordFormatting.TextCase =
      xml::ReadOrdinal(node, "KeyWordCase", TzelTextCase::TzeltcNone, TzelTextCase::TzeltcToLower);
  FTextFont.LoadFromXML(node.child("TFont"));
  if (FontHeight() <= 0) FTextFont.SetHeight(TZWDeShapeFontRec2().Size);
}

void TzelText::SaveToXML(pugi::xml_node node) const {
  TzelPackage::SaveToXML(node);
  TzelPackage::SaveBoundsToXML(node);
  SaveKeys(node);
  FMask.SaveToXML(node.append_child("Mask"));
}

void TzelText::LoadFromXML(pugi::xml_node node, bool keepID) {
  constexpr float kOldInterlineExcess = 33;
  const TShapeUpdate update(*this);
  const TNotifyLock lock(*this);
  {
    const TLayoutHold hold(FLayoutHold);
    TzelPackage::LoadFromXML(node, keepID);
    if (!node.child("RotationPoint")) StoreRotationCenter(TZWDeRotationCenter::zwdroRefPoint);
    LoadKeys(node);
    if (const pugi::xml_node mask = node.child("Mask")) FMask.LoadFromXML(mask);
  }
  const bool isCorrected = FNeedInterlineCorrection && Lines().size() > 1;
  if (isCorrected) FValues.LineSpacing -= kOldInterlineExcess;
  const float height = FontHeight();
  const double squeeze = FValues.Squeeze;
  FitStoredBounds(node.child("Rect"));
  if (!isCorrected) return;
  FTextFont.SetHeight(height);
  FValues.Squeeze = squeeze;
  LayOutAgain();
}

void TzelText::FitStoredBounds(pugi::xml_node rect) {
  const TRectF stored = xml::ReadRect(rect);
  const TPointF refPoint = ReadRefPoint(rect);
  FInCreation = false;
  SetRefPoint(refPoint);
  RecreateCharacters();
  if (!rect) return;

  // On this computer, keywords or the hyphenation dictionary may be different, which changes the
  // lines. This must not distort the font.
  const TRectF r = GetBounds();
  const bool lacksFractionOnly =
      IsNear(r.Height(), stored.Height()) &&
      std::abs(stored.Width() - r.Width()) * FValues.Squeeze <= r.Width();
  const bool mayDiffer = (UseKeyWord() || MaxWidth() != 0) && !lacksFractionOnly;
  if (IsNear(r, stored) || (mayDiffer && rect.child("RefPtY"))) return;

  // This text was stored while it was empty.
  if (GetCompleteText().isEmpty()) ReturnToCreation();
  const float maxWidth = MaxWidth();
  SetBounds(stored);
  if (std::exchange(FMaxWidth, maxWidth) != maxWidth) RecreateCharacters();
  if (!IsNear(RefPoint(), refPoint)) return;
  SetRefPoint(refPoint);
  PlaceCharacters();
}

void TzelText::ReturnToCreation() {
  const TNotifyLock lock(*this);
  FInCreation = true;
  Clear();
}

void TzelText::SaveBoundsToXML(pugi::xml_node node) const {
  if (IsSizingRecord(node)) return SaveSize(node);
  TzelPackage::SaveBoundsToXML(node);
}

void TzelText::LoadBoundsFromXML(pugi::xml_node node) {
  if (IsSizingRecord(node) && node.child("Height")) return RestoreSize(node);
  const TShapeUpdate update(*this);
  FitStoredBounds(node.child("Rect"));
}

void TzelText::SaveSize(pugi::xml_node node) const {
  TzelPackage::SaveBoundsToXML(node);
  xml::Write(node, "Height", FontHeight());
  xml::Write(node, "Squeeze", FValues.Squeeze);
  xml::Write(node, "MaxWidth", MaxWidth());
}

// Restores the settings of the font instead of the bounds, because a linked text may have changed
// in the meantime.
void TzelText::RestoreSize(pugi::xml_node node) {
  const TShapeUpdate update(*this);
  const TNotifyLock lock(*this);
  {
    const TLayoutHold hold(FLayoutHold);
    FTextFont.SetHeight(xml::ReadReal(node, "Height", FontHeight()));
    FValues.StoreSqueeze(xml::ReadDouble(node, "Squeeze", FValues.Squeeze));
    FMaxWidth = xml::ReadReal(node, "MaxWidth", MaxWidth());
  }
  SetRefPoint(ReadRefPoint(node.child("Rect")));
  if (!FInCreation) return RecreateCharacters();
  SetBounds(xml::ReadRect(node.child("Rect")));
}

void TzelText::SaveSettings(pugi::xml_node node) const {
  xml::Write(node, "Alignment", FAlignment);
  Font().SaveToXML(node.append_child("Font"));
  SaveKeys(node);
  SaveSize(node.append_child("Size"));
}

void TzelText::RestoreSettings(pugi::xml_node node) {
  {
    const TLayoutHold hold(FLayoutHold);
    // Undo does not record changes of these two settings, so they must not be restored.
    const float maxHeight = MaxHeight();
    const bool isStandalone = ForceAsStandalone();
    FAlignment = xml::ReadOrdinal(node, "Alignment", FAlignment, TAlignment::taCenter);
    Font().LoadFromXML(node.child("Font"));
    LoadKeys(node);
    SetMaxHeight(maxHeight);
    SetForceAsStandalone(isStandalone);
  }
  RestoreSize(node.child("Size"));
}

void TzelText::SaveContent(pugi::xml_node node) const {
  xml::Write(node, "Text", GetText());
  xml::Write(node, "InCreation", FInCreation);
  FMask.SaveToXML(node.append_child("Mask"));
  SaveSettings(node);
}

void TzelText::RestoreContent(pugi::xml_node node) {
  {
    const TLayoutHold hold(FLayoutHold);
    FMask.LoadFromXML(node.child("Mask"));
    StoreText(xml::ReadText(node, "Text"));
  }
  if (xml::ReadBool(node, "InCreation", false)) ReturnToCreation();
  RestoreSettings(node);
}

void TzelText::NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) {
  // Records the whole property, because the record for a changed font would not contain its height.
  if (action == TZWDeAction::zwacChangingFont && &shape == this)
    return TzelPackage::NotifyUndo(shape, TZWDeAction::zwacChanging, QStringLiteral("TextFont"));
  TzelPackage::NotifyUndo(shape, action, propName);
}

const TPublishedProperty* TzelText::FindUndoProperty(QStringView name) const {
  using T = TzelText;
  constexpr auto kSave = &T::SaveSettings;
  constexpr auto kRestore = &T::RestoreSettings;
  static constexpr TPublishedProperty kUndo[] = {
      Undoable<&T::Kerning, &T::SetKerning>("Kerning"),
      Undoable<&T::TextLanguage, &T::SetTextLanguage>("TextLanguage"),
      Undoable<&T::LineSpacing, &T::SetLineSpacing>("Interline"),
      Undoable<&T::Layout, &T::SetLayout>("Txtlayout"),
      Undoable<&T::TextOrientation, &T::SetTextOrientation>("Orientation"),
      UndoableState<"Text", &T::SaveContent, &T::RestoreContent>(),
      UndoableState<"Mask", &T::SaveContent, &T::RestoreContent>(),
      UndoableState<"Width", &T::SaveSize, &T::RestoreSize>(),
      UndoableState<"Height", &T::SaveSize, &T::RestoreSize>(),
      UndoableState<"Squeeze", &T::SaveSize, &T::RestoreSize>(),
      UndoableState<"Alignment", kSave, kRestore>(),
      UndoableState<"Negative", kSave, kRestore>(),
      UndoableState<"MaxWidth", kSave, kRestore>(),
      UndoableState<"TextFont", kSave, kRestore>(),
      UndoableState<"TextFrame", kSave, kRestore>(),
      UndoableState<"KeyWordFormatting", kSave, kRestore>()};
  return FindUndo(kUndo, name, TzelPackage::FindUndoProperty(name));
}

const TPropertyTable& TzelText::Published() const {
  using T = TzelText;
  using TMaskGetter = TzelMask& (T::*)();
  static constexpr const char* kLayouts[] = {"zeltlTop", "zeltlCenter", "zeltlBottom"};
  static constexpr const char* kOrientations[] = {"zeltoSystem", "zeltoLeftToRight",
                                                  "zeltoRightToLeft", "zeltoTopToBottom",
                                                  "zeltoBottomToTop"};
  static constexpr const char* kLanguages[] = {
      "zelkwlUser",       "zelkwlDanish",  "zelkwlGerman", "zelkwlGreek",   "zelkwlEnglish",
      "zelkwlSpanish",    "zelkwlFinnish", "zelkwlFrench", "zelkwlItalian", "zelkwlDutch",
      "zelkwlPortuguese", "zelkwlSwedish", "zelkwlPolish", "zelkwCzech",    "cstkwHungarian"};
  static constexpr TPublishedProperty kProperties[] = {
      kColorManagementProperty<TzelPackage>,
      kDataBehaviorProperty,
      kDataLinkProperty<TzelPackage>,
      kInvisibleProperty<TzelPackage>,
      kLogProperty,
      kPenProperty,
      kQuillanNameProperty<TzelPackage>,
      Publish<&T::GetText, &T::SetText>("Text", "string"),
      Publish<&T::Prefix, &T::SetPrefix>("Prefix", "string"),
      Publish<&T::Suffix, &T::SetSuffix>("Suffix", "string"),
      Publish<TMaskGetter{&T::GetMask}>("Mask", "TzelMask"),
      Publish<&T::TextFont>("TextFont", "TzelFont"),
      kAlignmentProperty,
      Publish<&T::Layout, &T::SetLayout>("Layout", "TzelTextLayout", "", kLayouts),
      Publish<&T::TextOrientation, &T::SetTextOrientation>("TextOrientation", "TzelTextOrientation",
                                                           "", kOrientations),
      Publish<&T::Rotation, &T::SetRotation>("Rotation", "Single"),
      Publish<&T::GetBaseLine, &T::SetBaseLine>("BaseLine", "Single"),
      Publish<&T::Squeeze, &T::SetSqueeze>("Squeeze", "Integer"),
      Publish<&T::Tracking, &T::SetTracking>("Tracking", "Single"),
      Publish<&T::LineSpacing, &T::SetLineSpacing>("LineSpacing", "Single"),
      kMaxWidthProperty,
      Publish<&T::MaxHeight, &T::SetMaxHeight>("MaxHeight", "Single"),
      Publish<&T::KeyWordLanguages, &T::SetKeyWordLanguages>(
          "KeyWordLanguages", "TzelKeyWordLanguages", "", kLanguages),
      Publish<&T::Negative, &T::SetNegative>("Negative", "Boolean", "", kBooleanNames),
      Publish<&T::ForceTextHeight, &T::SetForceTextHeight>("ForceTextHeight", "Boolean", "",
                                                           kBooleanNames),
      Publish<&T::UseKeyWord, &T::SetUseKeyword>("UseKeyWord", "Boolean", "", kBooleanNames),
      Publish<&T::GetUseGlobalSettingsForKeyWord, &T::SetUseGlobalSettingsForKeyword>(
          "UseGlobalSettingsForKeyWord", "Boolean", "", kBooleanNames),
      Publish<&T::DoNotHyphenate, &T::SetDoNotHyphenate>("DoNotHyphenate", "Boolean", "",
                                                         kBooleanNames),
      Publish<&T::UnicodeInterpretation, &T::SetUnicodeInterpretation>(
          "UnicodeInterpretation", "Boolean", "", kBooleanNames)};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelPackage::Published()};
  return kTable;
}

}  // namespace orv
