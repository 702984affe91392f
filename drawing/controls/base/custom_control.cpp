#include "drawing/controls/base/custom_control.h"

#include <QFileInfo>
#include <QMouseEvent>
#include <QPainter>

#include "base/safe_file.h"
#include "base/scope_guard.h"
#include "common/files/host_path.h"
#include "drawing/colors/color_shades.h"
#include "drawing/colors/theme_colors.h"
#include "drawing/controls/base/action_link.h"
#include "drawing/controls/base/style_controller.h"
#include "drawing/painting/pixel_lines.h"
#include "drawing/properties/property_text.h"

namespace orv {

TZWDeCustomControl::TZWDeCustomControl(QWidget* parent) : QWidget(parent) {
  setMouseTracking(true);
  setAttribute(Qt::WA_OpaquePaintEvent);
  FBorderProps.OnChanging = [this](TZWDeBorderSettings& settings) {
    if (!CanSetBorder(settings.Border)) settings.Border = FBorderProps.Border();
    if (!CanSetInnerBorder(settings.InnerBorder)) settings.InnerBorder = FBorderProps.InnerBorder();
  };
  FBorderProps.OnChange = [this] {
    FrameChanged();
    BorderChanged();
  };
  FPictureProps.OnChange = [this] { PictureChanged(); };
}

TZWDeCustomControl::~TZWDeCustomControl() {
  if (FStyleController) FStyleController->UnregisterChanges(*this);
}

void TZWDeCustomControl::BeginUpdate() {
  if (FBatch.Begin()) UpdateLocked();
}

void TZWDeCustomControl::EndUpdate() {
  if (FBatch.End()) UpdateLocked();
}

void TZWDeCustomControl::Change() {
  // Changes that the handlers make to the control are part of the current change.
  if (FInChange) return;
  FInChange = true;
  const base::ScopeGuard done([this] { FInChange = false; });
  DoChange();
  if (OnChange) OnChange();
}

void TZWDeCustomControl::SetColor(TColor value) {
  if (value == FColor) return;
  FColor = value;
  ColorChanged();
  update();
}

void TZWDeCustomControl::SetTransparent(bool value) {
  if (value == FTransparent) return;
  FTransparent = value;
  setAttribute(Qt::WA_OpaquePaintEvent, !value);
  TransparentChanged();
  update();
}

void TZWDeCustomControl::SetBlendColor(bool value) {
  if (value == FBlendColor) return;
  FBlendColor = value;
  update();
}

TColor TZWDeCustomControl::CurrentBlendedColor(TColor color) const {
  const int value = GetBlendValue();
  return FBlendColor ? zwdBlendedColor(color, value, value, value, true) : color;
}

TColor TZWDeCustomControl::GetFaceColor() const {
  return CurrentBlendedColor(ThemedColor(FColor == clNone ? clBtnFace : FColor));
}

void TZWDeCustomControl::SetStyleController(TZWDeCustomStyleController* value) {
  if (value == FStyleController) return;
  if (auto* const old = std::exchange(FStyleController, value)) old->UnregisterChanges(*this);
  if (value) value->RegisterChanges(*this);
}

void TZWDeCustomControl::NotifyStyleChange(const TZWDeBorderSettings& settings) {
  FBorderProps.Assign(settings);
}

void TZWDeCustomControl::SetText(const QString& value) {
  if (value == FText) return;
  FText = value;
  AdjustBounds();
  update();
}

void TZWDeCustomControl::SetImageIndex(int value) {
  FImageIndex = value;
  if (Images()) update();
}

void TZWDeCustomControl::SetImageLayout(TZWDeImageLayout value) {
  FImageLayout = value;
  if (Images()) update();
}

void TZWDeCustomControl::SetIndent(int value) {
  value = std::clamp(value, -QWIDGETSIZE_MAX, QWIDGETSIZE_MAX);
  if (value == FIndent) return;
  FIndent = value;
  AdjustBounds();
  IndentChanged();
  update();
}

void TZWDeCustomControl::SetSpacing(int value) {
  value = std::max(value, 0);
  if (value == FSpacing) return;
  FSpacing = value;
  AdjustBounds();
  SpacingChanged();
  update();
}

TZWDeCaptionLayout TZWDeCustomControl::CaptionLayout() const {
  const TRect client = GetClientRect();
  TZWDeCaptionLayout layout{
      .Area = {client.Width(), client.Height()}, .Layout = FImageLayout, .Indent = FIndent};
  const TPicture* const image = Images() ? Images()->GetPicture(FImageIndex) : nullptr;
  if (image) layout.Image = {image->Width(), image->Height()};
  if (!FText.isEmpty()) layout.Text = fontMetrics().size(Qt::TextShowMnemonic, FText);
  return layout;
}

void TZWDeCustomControl::SetAutoSize(bool value) {
  FAutoSize = value;
  if (value) adjustSize();
}

// Calculates the size hint with the real frame. Qt's own hint assumes that opposite sides of the
// frame have the same width.
QSize TZWDeCustomControl::sizeHint() const {
  const QRect children = childrenRect();
  if (!FAutoSize || layout() || children.isNull()) return QWidget::sizeHint();
  const QMargins frame = contentsMargins();
  return {children.x() + children.width() + frame.right(),
          children.y() + children.height() + frame.bottom()};
}

void TZWDeCustomControl::SetAction(QAction* value) {
  FActionLink = value ? std::make_unique<TZWDeControlActionLink>(*this, *value) : nullptr;
}

void TZWDeCustomControl::Click() {
  if (OnClick) OnClick();
  if (FActionLink) FActionLink->Trigger();
}

void TZWDeCustomControl::mousePressEvent(QMouseEvent* event) {
  if (OnMouseDown) OnMouseDown(*event);
}

void TZWDeCustomControl::mouseMoveEvent(QMouseEvent* event) {
  if (OnMouseMove) OnMouseMove(*event);
}

void TZWDeCustomControl::mouseReleaseEvent(QMouseEvent* event) {
  if (OnMouseUp) OnMouseUp(*event);
}

void TZWDeCustomControl::mouseDoubleClickEvent(QMouseEvent* event) {
  if (event->button() == Qt::LeftButton && OnDblClick) OnDblClick(*event);
  mousePressEvent(event);
}

void TZWDeCustomControl::keyPressEvent(QKeyEvent* event) {
  QWidget::keyPressEvent(event);
  if (OnKeyDown) OnKeyDown(*event);
}

void TZWDeCustomControl::PictureChanged() {
  if (!FDrawingPicture) update();
  DoPictureChanged();
  if (OnPictureChange) OnPictureChange();
}

TRect TZWDeCustomControl::GetPictureRect() const {
  if (!FPictureProps.Visible()) return {};
  const TRect client = GetClientRect();
  const int x = FPictureProps.HorizontalIndent();
  const int y = FPictureProps.VerticalIndent();
  return {x, y, client.Right - x, client.Bottom - y};
}

void TZWDeCustomControl::DrawPicture(QPainter& painter) {
  if (FDrawingPicture || !FPictureProps.HasPicture()) return;
  FDrawingPicture = true;
  const base::ScopeGuard done([this] { FDrawingPicture = false; });
  FPictureProps.Draw(painter, GetPictureRect(), {FPictureProps.Width(), FPictureProps.Height()});
}

void TZWDeCustomControl::Paint(QPainter& painter) {
  if (!FTransparent) FillRect(painter, GetClientRect(), GetFaceColor());
}

void TZWDeCustomControl::Assign(const TZWDeCustomControl& source) {
  if (&source == this) return;
  setSizePolicy(source.sizePolicy());
  setMinimumSize(source.minimumSize());
  setMaximumSize(source.maximumSize());
  setLayoutDirection(source.layoutDirection());
  setCursor(source.cursor());
  setEnabled(source.isEnabledTo(source.parentWidget()));
  setToolTip(source.toolTip());
  // Only the visibility within a window is a setting.
  if (parentWidget() && source.parentWidget()) setVisible(!source.isHidden());
  setFont(source.font());
  setInputMethodHints(source.inputMethodHints());
  setFocusPolicy(source.focusPolicy());
  resize(source.size());
  SetText(source.FText);
  SetColor(source.FColor);
  FBorderProps.Assign(source.FBorderProps.Settings());
  SetClickFocus(source.ClickFocus());
  SetImageIndex(source.FImageIndex);
  SetImageLayout(source.FImageLayout);
  SetIndent(source.FIndent);
  FPictureProps.Assign(source.FPictureProps);
  SetSpacing(source.FSpacing);
  SetTransparent(source.FTransparent);
}

void TZWDeCustomControl::SaveToFile(const QString& fileName) const {
  base::WriteFileSafely(HostPath(fileName), PropertiesToText(*this).toStdString());
}

void TZWDeCustomControl::LoadFromFile(const QString& fileName) {
  if (QFileInfo(fileName).isFile())
    PropertiesFromText(*this, QByteArray::fromStdString(base::ReadWholeFile(HostPath(fileName))));
}

const TPropertyTable& TZWDeCustomControl::Published() const {
  using T = TZWDeCustomControl;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<static_cast<TZWDeBorderProps& (T::*)()>(&T::BorderProps)>("BorderProps",
                                                                        "TZWDeBorderProps"),
      Publish<&T::Color, &T::SetColor>("Color", "TColor"),
      Publish<&T::Indent, &T::SetIndent>("Indent", "Integer"),
      Publish<static_cast<TZWDePictureProps& (T::*)()>(&T::PictureProps)>("PictureProps",
                                                                          "TZWDePictureProps"),
      Publish<&T::Transparent, &T::SetTransparent>("Transparent", "Boolean", "", kBooleanNames),
  };
  static constexpr TPropertyTable kTable{"TZWDeCustomControl", kProperties};
  return kTable;
}

}  // namespace orv
