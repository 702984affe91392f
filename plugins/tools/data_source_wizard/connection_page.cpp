#include "plugins/tools/data_source_wizard/connection_page.h"

#include <QAction>
#include <QScrollArea>

#include "plugins/tools/data_source_wizard/boxes/file_boxes.h"
#include "plugins/tools/data_source_wizard/boxes/server_boxes.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::dbwizard {

using namespace wizards;
using enum TConnectionKind;

namespace {

struct TPageTexts {
  const char* Title;
  const char* Opening;
  std::array<const char*, 3> Needs;
  const char* Link;
  const char* Invitation = N_("Click on the link below to add a complete database connection:");
};

// The texts of the pages, in the order of TConnectionKind.
constexpr TPageTexts kTexts[] = {
    {N_("OLE DB / ODBC databases connections"),
     N_("You need two things to connect to a database"),
     {N_("A Database connection"), N_("A Datasource definition")},
     N_("Add a database connection")},
    {N_("Database connector"),
     N_("You need the following things to use the database connector (DBC) features"),
     {N_("A orv Database Connector Server available on your network"),
      N_("A Database connection (in this case only used for designing the label, the printer will "
         "use the connection defined on server side)"),
      N_("One or more datasources definitions (queries for SQL, SQLLOG)")},
     N_("Add a DBC connection"),
     N_("Click on the link below to add a complete DBC connection")},
    {N_("Excel connections"),
     N_("You need the following things to use an Excel file"),
     {N_("A link to an Excel file"), N_("A Datasource definition")},
     N_("Add a connection to an Excel file")},
    {N_("Access connections"),
     N_("You need the following things to use an Access database"),
     {N_("A link to an Access database file"), N_("A Datasource definition")},
     N_("Add a connection to an Access database file")},
};

QString Introduction(const TPageTexts& texts) {
  QString needs;
  for (const char* const need : texts.Needs)
    if (need) needs += "<li>" + Tr(need) + "</li>";
  return QStringLiteral("<p>%1</p><ol>%2</ol><p>%3</p><p>%4<br><a href=\"add\">%5</a></p>")
      .arg(Tr(texts.Opening), needs, Tr("More information can be found in the right help pane"),
           Tr(texts.Invitation), Tr(texts.Link));
}

TzelCustomConnectionBox* MakeBox(const TConnectionDraft& draft, const TBoxContext& context) {
  if (draft.Kind == Excel) return new TzelXLSConnectionBox(draft, context);
  if (draft.Kind == Access) return new TzelAccessConnectionBox(draft, context);
  if (draft.Kind == Connector) return new TzelDBCConnectionBox(draft, context);
  return new TzelDBConnectionBox(draft, context);
}

}  // namespace

TConnectionPage::TConnectionPage(TConnectionKind kind, TzelObjectsDB& label)
    : FKind(kind),
      FLabel(label),
      FAddConnection(MakeAction(*this, {.Name = "actAddConnection",
                                        .Caption = N_("Add connection"),
                                        .IconName = "list-add",
                                        .Execute = [this] { AddNew(); }})),
      FIntroduction(new QLabel) {
  const TPageTexts& texts = kTexts[static_cast<size_t>(kind)];
  FIntroduction->setText(Introduction(texts));
  FIntroduction->setWordWrap(true);
  FIntroduction->setTextInteractionFlags(Qt::LinksAccessibleByMouse |
                                         Qt::LinksAccessibleByKeyboard);
  connect(FIntroduction, &QLabel::linkActivated, this, &TConnectionPage::AddNew);

  auto* const list = new QScrollArea;
  list->setWidgetResizable(true);
  auto* const content = new QWidget;
  FColumn = new QVBoxLayout(content);
  FColumn->addWidget(FIntroduction);
  FColumn->addStretch();
  list->setWidget(content);

  QToolButton* const add = ButtonOf(FAddConnection);
  add->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
  auto* const top = new QHBoxLayout;
  top->addWidget(NewHeading(texts.Title), 1);
  top->addWidget(add);
  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  column->addLayout(top);
  column->addWidget(list);
}

void TConnectionPage::Add(const TConnectionDraft& draft) {
  TzelCustomConnectionBox* const box =
      MakeBox(draft, {FLabel, *FAddConnection, [this](auto& sender) { Delete(sender); }});
  for (const TDatasourceDraft& row : draft.Datasources) box->AddDatasource(row);
  FColumn->insertWidget(FColumn->count() - 1, box);
  FBoxes.push_back(box);
  CountChanged();
}

void TConnectionPage::AddNew() {
  Add({.Kind = FKind, .Name = Tr("New connection"), .Datasources = {TDatasourceDraft()}});
  FBoxes.back()->findChild<QLabel*>()->setFocus();  // the label with the connection's name
}

void TConnectionPage::Delete(TzelCustomConnectionBox& box) {
  if (!Confirm(this, N_("All the associated datasources will be deleted, are you sure?"))) return;
  std::erase(FBoxes, &box);
  box.hide();
  box.deleteLater();
  CountChanged();
}

void TConnectionPage::CountChanged() {
  FIntroduction->setVisible(FBoxes.empty());
  // Only one connector is allowed, because a printer can only use one.
  FAddConnection->setEnabled(FKind != Connector || FBoxes.empty());
  if (OnAddRemoveConnection) OnAddRemoveConnection();
}

std::vector<TConnectionDraft> TConnectionPage::Drafts() const {
  std::vector<TConnectionDraft> drafts;
  for (TzelCustomConnectionBox* const box : FBoxes) drafts.push_back(box->Draft());
  return drafts;
}

}  // namespace orv::dbwizard
