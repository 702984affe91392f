#include "packages/framework/look/app_style.h"

#include <QApplication>
#include <QIcon>
#include <QLabel>
#include <QMenu>
#include <QPainter>
#include <QPalette>
#include <QPixmapCache>
#include <QProxyStyle>
#include <QStyleOption>
#include <QTimer>
#include <QToolButton>
#include <QToolTip>
#include <QWindow>
#include <optional>

#include "packages/framework/look/icons.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

struct TLook {
  QRgb Window, Button, Base, AlternateBase, Text, DisabledText, Highlight, Link;
  const char* IconTheme;
};

constexpr TLook kLooks[] = {
    {0xEFF0F1, 0xF7F7F8, 0xFFFFFF, 0xF5F6F7, 0x232629, 0x7C8084, 0x2F7FC4, 0x1D6FB8, "breeze"},
    {0xDAE6F5, 0xEAF1FA, 0xFFFFFF, 0xEEF4FC, 0x15283F, 0x6C7D93, 0x2A6DB8, 0x1758A5, "breeze"},
    {0x31363B, 0x3B4147, 0x232629, 0x2A2E32, 0xEFF0F1, 0x969CA1, 0x2F7FC4, 0x6CB8F0, "breeze-dark"},
};

QPalette PaletteOf(const TLook& look) {
  QPalette palette{QColor(look.Button), QColor(look.Window)};
  palette.setColor(QPalette::Base, look.Base);
  palette.setColor(QPalette::AlternateBase, look.AlternateBase);
  palette.setColor(QPalette::ToolTipBase, look.Base);
  palette.setColor(QPalette::ToolTipText, look.Text);
  palette.setColor(QPalette::Highlight, look.Highlight);
  palette.setColor(QPalette::HighlightedText, Qt::white);
  palette.setColor(QPalette::Link, look.Link);
  palette.setColor(QPalette::LinkVisited, look.Link);
  palette.setColor(QPalette::PlaceholderText, look.DisabledText);
  for (const auto role : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText}) {
    palette.setColor(role, look.Text);
    palette.setColor(QPalette::Disabled, role, look.DisabledText);
  }
  palette.setColor(QPalette::Disabled, QPalette::Base, look.Window);
  return palette;
}

class TAppStyle : public QProxyStyle {
 public:
  static TAppStyle& Installed() {
    if (!dynamic_cast<TAppStyle*>(QApplication::style())) QApplication::setStyle(new TAppStyle);
    return static_cast<TAppStyle&>(*QApplication::style());
  }

  using QProxyStyle::polish;
  void polish(QWidget* widget) override {
    QProxyStyle::polish(widget);
    if (auto* const menu = qobject_cast<QMenu*>(widget))
      connect(menu, &QMenu::aboutToHide, this, &TAppStyle::EndHover, Qt::UniqueConnection);
    if (widget->inherits("QTipLabel"))
      QTimer::singleShot(0, widget, [widget] { LetClicksThrough(*widget); });
  }

  int styleHint(StyleHint hint, const QStyleOption* option, const QWidget* widget,
                QStyleHintReturn* result) const override {
    if (hint == SH_ToolTip_WakeUpDelay && HintPause) return static_cast<int>(HintPause->count());
    // Without this, menus would draw a pale shadow behind disabled texts, which makes them blurred
    // in a dark style.
    if (hint == SH_EtchDisabledText) return 0;
    return QProxyStyle::styleHint(hint, option, widget, result);
  }

  // Replaces some icons of Qt. Every tool bar requests its extension arrow, and Qt would load all
  // its image plug-ins to read its own icon.
  QIcon standardIcon(StandardPixmap icon, const QStyleOption* option,
                     const QWidget* widget) const override {
    if (icon == SP_ToolBarHorizontalExtensionButton) return Icon("arrow-right-double");
    if (icon == SP_ToolBarVerticalExtensionButton) return Icon("arrow-down-double");
    // Fusion draws the title-bar buttons of docked windows in black, which is invisible in a dark
    // style.
    if (icon == SP_TitleBarNormalButton) return Icon("window-duplicate");
    if (icon == SP_TitleBarCloseButton) return Icon("window-close");
    return QProxyStyle::standardIcon(icon, option, widget);
  }

  // In a dark style, draws the frames of check boxes and pressed buttons in lighter colours. Fusion
  // makes them darker than the background, which is invisible there.
  void drawPrimitive(PrimitiveElement element, const QStyleOption* option, QPainter* painter,
                     const QWidget* widget) const override {
    const bool isBox = element == PE_IndicatorCheckBox || element == PE_IndicatorRadioButton;
    const bool isDown = element == PE_PanelButtonTool && option->state.testFlag(State_On);
    if (!(isBox || isDown) || option->palette.window().color().lightnessF() > 0.5)
      return QProxyStyle::drawPrimitive(element, option, painter, widget);
    QStyleOptionButton lighter;
    lighter.QStyleOption::operator=(*option);
    if (isBox) lighter.palette.setBrush(QPalette::Window, option->palette.placeholderText());
    if (isDown)
      lighter.palette.setColor(QPalette::Button, option->palette.highlight().color().darker(140));
    QProxyStyle::drawPrimitive(element, &lighter, painter, widget);
  }

  // Makes disabled icons transparent in a dark style, because Qt would leave them almost as bright
  // as enabled ones.
  QPixmap generatedIconPixmap(QIcon::Mode mode, const QPixmap& pixmap,
                              const QStyleOption* option) const override {
    QPixmap generated = QProxyStyle::generatedIconPixmap(mode, pixmap, option);
    if (mode != QIcon::Disabled || QApplication::palette().window().color().lightnessF() > 0.5)
      return generated;
    QPainter painter(&generated);
    painter.setCompositionMode(QPainter::CompositionMode_DestinationIn);
    painter.fillRect(generated.rect(), QColor(0, 0, 0, 100));
    painter.end();
    return generated;
  }

  std::optional<std::chrono::milliseconds> HintPause;

 private:
  TAppStyle() : QProxyStyle(u"fusion"_s) {}

  // Passes clicks on a tool tip to the widget behind it, such as the label. With X11, the flag must
  // be set after the window is shown.
  static void LetClicksThrough(const QWidget& toolTip) {
    if (QWindow* const window = toolTip.windowHandle())
      window->setFlag(Qt::WindowTransparentForInput);
  }

  // Removes the highlight from tool buttons. An open menu intercepts the event that tells a button
  // that the mouse has left it.
  void EndHover() {
    for (QWidget* const widget : QApplication::allWidgets()) {
      if (!widget->underMouse() || !qobject_cast<QToolButton*>(widget)) continue;
      widget->setAttribute(Qt::WA_UnderMouse, false);
      widget->update();
    }
  }
};

// Sets the texts with links again. A label only reads the link colour from the palette when its
// text is set.
void RecolorLinks() {
  for (QWidget* const widget : QApplication::allWidgets()) {
    auto* const label = qobject_cast<QLabel*>(widget);
    if (!label || !label->text().contains("<a "_L1)) continue;
    const QString text = label->text();
    label->clear();
    label->setText(text);
  }
}

}  // namespace

void ApplyAppStyle(TzelAppStyle style) {
  const TLook& look = kLooks[static_cast<size_t>(style) - 1];
  TAppStyle::Installed();
  // Without a desktop environment, Qt does not find the icon themes.
  const QString themes = u"/usr/share/icons"_s;
  if (!QIcon::themeSearchPaths().contains(themes))
    QIcon::setThemeSearchPaths(QIcon::themeSearchPaths() << themes);
  QIcon::setThemeName(QString::fromLatin1(look.IconTheme));
  // The cache still contains disabled icons in the grey of the previous style.
  QPixmapCache::clear();
  const QPalette palette = PaletteOf(look);
  QApplication::setPalette(palette);
  QToolTip::setPalette(palette);
  RecolorLinks();
}

void SetHintPause(std::chrono::milliseconds pause) {
  TAppStyle::Installed().HintPause = pause;
}

}  // namespace orv
