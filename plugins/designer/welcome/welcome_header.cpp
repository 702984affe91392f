#include "plugins/designer/welcome/welcome_header.h"

#include <QButtonGroup>
#include <QPainter>
#include <QPushButton>
#include <QSvgRenderer>
#include <QVBoxLayout>

#include "common/app_name.h"
#include "common/text/translate.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr int kHeight = 170;
constexpr int kLowHeight = 112;
constexpr int kTabsHeight = 40;
constexpr int kLogoSide = 64;
constexpr int kMargin = 28;

struct TTabText {
  const char* Caption;
  const char* Title;
  const char* Note;
};

constexpr TTabText kTabs[] = {{N_("New"), N_("New / open"), N_("Let you manage labels.")},
                              {N_("Devices"), N_("Devices list"), N_("Show devices list.")},
                              {N_("Settings"), N_("Settings"), N_("Opens the system settings.")},
                              {N_("Support"), "", ""}};

// The banner is dark in all styles of the program, so its tabs have fixed colours.
constexpr auto kTabStyle = R"(
  QPushButton { color: #d5e5f5; border: none; border-bottom: 3px solid transparent;
                padding: 9px 22px; outline: none; }
  QPushButton:hover, QPushButton:focus { color: white; background: rgba(255, 255, 255, 30); }
  QPushButton:checked { color: white; border-bottom-color: #f0a830; })";

void DrawPicture(QPainter& painter, const char* name, const QRectF& r) {
  QSvgRenderer(u":/designer/pictures/%1.svg"_s.arg(QLatin1StringView(name))).render(&painter, r);
}

}  // namespace

TWelcomeHeader::TWelcomeHeader(QWidget* parent) : QWidget(parent), FTabs(new QButtonGroup(this)) {
  setFixedHeight(kHeight);
  auto* const row = new QHBoxLayout(this);
  row->setContentsMargins(kMargin, 0, 0, 0);
  row->setSpacing(2);
  for (const TTab tab : {New, Devices, Settings, Support}) {
    auto* const button = new QPushButton;
    SetText(*button, kTabs[tab].Caption);
    SetHint(*button, kTabs[tab].Title, kTabs[tab].Note);
    button->setStyleSheet(QString::fromLatin1(kTabStyle));
    button->setCheckable(tab == New || tab == Support);
    button->setChecked(tab == New);
    FTabs->addButton(button, tab);
    row->addWidget(button, 0, Qt::AlignBottom);
  }
  row->addStretch();
  connect(FTabs, &QButtonGroup::idClicked, this, &TWelcomeHeader::TabChosen);
}

void TWelcomeHeader::FitInto(int room) {
  setFixedHeight(std::clamp(room, kLowHeight, kHeight));
}

void TWelcomeHeader::paintEvent(QPaintEvent*) {
  QPainter painter(this);
  QLinearGradient ground(rect().topLeft(), rect().topRight());
  ground.setColorAt(0, QColor(0x14, 0x2F, 0x4E));
  ground.setColorAt(1, QColor(0x2F, 0x7F, 0xC4));
  painter.fillRect(rect(), ground);
  const double wide = 560.0 * height() / kHeight;
  const int top = (height() - kTabsHeight - kLogoSide) / 2 + 2;
  DrawPicture(painter, "header", QRectF(std::max(width() - wide, 460.0), 0, wide, height()));
  DrawPicture(painter, "company_logo", QRectF(width() - 72 - kMargin, height() - 34, 72, 24));
  DrawPicture(painter, "app_logo", QRectF(kMargin, top, kLogoSide, kLogoSide));

  QFont title = font();
  title.setPixelSize(30);
  painter.setFont(title);
  painter.setPen(Qt::white);
  painter.drawText(kMargin + 80, top + 34, TzelUtils::GetAppCommercialName(u"ORV"_s, false));
  painter.setFont(font());
  painter.setPen(QColor(0xB9, 0xD3, 0xEC));
  painter.drawText(kMargin + 82, top + 56, Tr("Design, print and mark labels"));
}

}  // namespace orv
