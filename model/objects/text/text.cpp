#include "model/objects/text/text.h"

#include <QFontMetricsF>

#include "common/text/escapes.h"
#include "drawing/containers/layer_defaults.h"
#include "drawing/fonts/font_reference.h"
#include "model/document/parts/document.h"
#include "model/document/text/text_helper.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

// Returns the text with single line feeds as line ends.
QString WithLineFeeds(QString text) {
  if (text.contains(u'\r')) text.replace(u"\r\n"_s, u"\n"_s).replace(u'\r', u'\n');
  return text;
}

// Returns the text with single line feeds as line ends, and without a line feed at its end.
QString JoinedLines(const QString& text) {
  QString joined = WithLineFeeds(text);
  if (joined.endsWith(u'\n')) joined.chop(1);
  return joined;
}

}  // namespace

const TZWDeShapeClass TzelText::kClass{"TzelText", [] { return ShapePtr(MakeShape<TzelText>()); }};

TzelText::TzelText() : IzelLinkedWidget(static_cast<TZWDeShapeBase&>(*this)) {
  using enum TZWDeShapeStyle;
  StoreShapeStyle(ShapeStyle() - zwssIsContainer +
                  TZWDeShapeStyles{zwssSingleClickCreation, zwssCanRotate, zwssUsesCaption,
                                   zwssUsesPointControls, zwssUsesBrush, zwssUsesPen, zwssUsesFont,
                                   zwssNoPenWidth, zwssPictureColorSplit, zwssProportionnalResize});
  StoreRotationCenter(TZWDeRotationCenter::zwdroRefPoint);
  Pen().SetWidth(0.1f);
  FMask.OnChange = [this] {
    if (!FInCreation && !FLayoutHold.IsOpen()) StoreText(Formatted(GetSourceText()));
  };
}

QString TzelText::Formatted(const QString& value) const {
  qsizetype size = value.size();
  while (size > 0 && value[size - 1] <= u' ') --size;
  return FMask.IsMasked() ? FMask.FormatText(value.left(size)) : value.left(size);
}

void TzelText::SetText(const QString& value) {
  // While a document is loaded, the text is already formatted.
  if (FLayoutHold.IsOpen()) return StoreText(value);
  const QString present = GetText();
  const QString text = value == present ? value : Formatted(value);
  if (text != present) {
    RecordChange(*this, u"Text"_s, [&] { StoreText(text); });
  } else if (FInCreation) {
    StoreText(text);
  }
}

void TzelText::OnLinkedSourceDataChange() {
  std::optional<QString> plain = DataLink().GetPlainText();
  if (plain) plain = Formatted(*plain);
  const bool hasOtherPlainText = std::exchange(FPlainText, plain) != plain;
  const QString before = GetText();
  TzelPackage::OnLinkedSourceDataChange();
  // StoreText only reports another text.
  if (hasOtherPlainText && GetText() == before) PropagateChanges();
}

void TzelText::StoreText(const QString& value) {
  const TShapeUpdate update(*this);
  const TNotifyLock lock(*this);
  const bool isNew = value != GetText();
  // A text whose link was removed may already have several lines.
  const bool wasNegative = IsLinked() || Negative();
  TZWDeShapeBase::StoreText(value);
  FInCreation = false;
  if (!IsLinked() && !(wasNegative && Negative())) FValues.Negative = false;
  LayOutAgain();
  if (isNew) PropagateChanges();
}

QString TzelText::GetCompleteText() const {
  return TzelUtils::ParseForUnicodeChars(Prefix() + GetText() + Suffix());
}

QStringList TzelText::Lines() const {
  const QString text = TzelUtils::ParseForUnicodeChars(GetText());
  return text.isEmpty() ? QStringList() : JoinedLines(text).split(u'\n');
}

QString TzelText::WorkingText() const {
  const auto isSpecial = [](QChar c) {
    return c == u'[' || c == u'\r' || c == u'\n' || TzelTextHelper::IsAccent(c);
  };
  if (Prefix().isEmpty() && Suffix().isEmpty()) {
    if (QString text = GetText(); std::ranges::none_of(std::as_const(text), isSpecial)) return text;
  }
  return TzelTextHelper::Composed(JoinedLines(
      Interpreted(Prefix() + JoinedLines(TzelUtils::ParseForUnicodeChars(GetText())) + Suffix())));
}

QString TzelText::Interpreted(const QString& text) const {
  return UnicodeInterpretation() ? TzelUtils::ParseForUnicodeChars(text) : text;
}

QString TzelText::AffixAsShown(const QString& affix) const {
  return TzelTextHelper::AsShown(WithLineFeeds(Interpreted(affix)));
}

void TzelText::SetTextPos(const QString& text, const TRectF& rect, TzelTextOrigin origin) {
  using enum TAlignment;
  constexpr TAlignment kColumns[] = {taLeftJustify, taCenter, taRightJustify};
  const QSizeF size = QFontMetricsF(Font().ToQFont()).size(0, text);
  SetLayout(static_cast<TzelTextLayout>(static_cast<size_t>(origin) / std::size(kColumns)));
  SetAlignment(kColumns[static_cast<size_t>(origin) % std::size(kColumns)]);
  SetBounds({rect.Left, rect.Bottom, rect.Left + size.width(), rect.Bottom + size.height()});
  SetText(text);
}

void TzelText::SetUnicodeInterpretation(bool value) {
  Set(FValues.UnicodeInterpretation, value, "UnicodeInterpretation");
}

void TzelText::SetSqueeze(int value) {
  value = std::clamp(value, TTextValues::kLeastSqueeze, TTextValues::kMostSqueeze);
  if (value != Squeeze()) Set(FValues.Squeeze, value, "Squeeze");
}

void TzelText::SetLineSpacing(float value) {
  Set(FValues.LineSpacing, std::clamp(value, -100.0f, 400.0f), "Interline");
}

void TzelText::SetAlignment(TAlignment value) {
  if (value == Alignment()) return;
  RecordChange(*this, "Alignment", [&] {
    TzelTextFrame& frame = FValues.Frame;
    if (value == TAlignment::taRightJustify) frame.Left += std::exchange(frame.Right, 0.0f);
    if (value == TAlignment::taCenter && frame.Left != frame.Right) frame.Right = frame.Left /= 2;
    TzelPackage::SetAlignment(value);
    LayOutAgain();
  });
}

bool TzelText::Negative() const {
  return FValues.Negative && Lines().size() < 2;
}

void TzelText::SetNegative(bool value) {
  Set(FValues.Negative, value && (IsLinked() || Lines().size() < 2), "Negative");
}

void TzelText::SetMaxWidth(float mm) {
  if (mm == MaxWidth()) return;
  RecordChange(*this, "MaxWidth", [&] {
    TzelPackage::SetMaxWidth(mm);
    LayOutAgain();
  });
}

void TzelText::SetUseGlobalSettingsForKeyword(bool value) {
  Set(FValues.UseGlobalSettingsForKeyWord, value, "UseGlobalSettingsForKeyWord");
}

void TzelText::SetKeyWordLanguages(TzelKeyWordLanguages value) {
  Set(FValues.KeyWordLanguages, value, "KeyWordLanguages");
}

void TzelText::SetKeyWordFormatting(const TzelTextFormatting& value) {
  Set(FValues.KeyWordFormatting, value, "KeyWordFormatting");
}

void TzelText::SetTextOrientation(TzelTextOrientation value) {
  Set(FValues.Orientation, value, "Orientation");
}

float TzelText::GetAverageCharWidth_mm() const {
  return static_cast<float>(
      TzelFontRef::GetNeutralFontMetrics(Font().Name(), FontHeight()).tmAveCharWidth);
}

void TzelText::Assign(const TZWDeShapeBase& source) {
  const auto* const text = dynamic_cast<const TzelText*>(&source);
  if (!text) return TzelPackage::Assign(source);
  // Undo stores the whole text, because no property has the name "Assign".
  RecordChange(*this, "Assign", [&] {
    {
      const TLayoutHold hold(FLayoutHold);
      FValues = text->FValues;
      FAlignment = text->FAlignment;
      FMaxWidth = text->FMaxWidth;
      FTextFont.Assign(text->FTextFont);
      FMask.Assign(text->FMask);
      SetPen(text->Pen());
      SetBrush(text->Brush());
      AssignClients(*text);
      if (!text->FInCreation) StoreText(text->GetText());
    }
    LayOutAgain();
  });
}

void TzelText::TakeLayerDefaults(const TzelLayerObjectsDefaultProperties& defaults,
                                 IzelDocument& document) {
  if (!defaults.UseDefaultFont) return;
  FTextFont.AssignRec(defaults.Font);
  SetTextLanguage(document.GetDefaultLanguage());
}

void TzelText::PrepareCorrections(const TzelCorrections& corrections) {
  if (corrections.Interline) SetInterlineCorrection();
}

void TzelText::ApplyCorrections(const TzelCorrections& corrections) {
  TzelPackage::ApplyCorrections(corrections);
  if (corrections.Rotation2) DoRotationCorrection2();
  ResetInterlineCorrection();
}

}  // namespace orv
