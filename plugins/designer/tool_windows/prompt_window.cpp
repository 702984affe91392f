#include "plugins/designer/tool_windows/prompt_window.h"

#include <QMenu>
#include <QScopedValueRollback>

#include "drawing/surface/surface.h"
#include "model/document/datasources/db_connection.h"
#include "model/document/objects_db.h"
#include "model/document/prompts/compound_prompt.h"
#include "model/document/prompts/prompt.h"
#include "packages/framework/controls/command.h"
#include "packages/framework/interfaces/host_interface.h"
#include "plugins/designer/base/designer_context.h"

namespace orv {
namespace {

bool IsListed(const TzelPrompt& prompt) {
  return prompt.Active() && prompt.PromptUse() == TzelPromptUse::zelpuFormular;
}

bool HasChanged(const TzelPrompt& prompt, const char* property) {
  return prompt.ActionList().HavePropName(QLatin1String(property));
}

void LogLookupError(const QObject& sender, TzelDBConnection& connection, const QString& message) {
  if (!DesignerContext().HostApp) return;
  const QString text =
      QString::asprintf(gettext("An error happened in a prompt database connection: %s, %s"),
                        qUtf8Printable(connection.ConnectionName()), qUtf8Printable(message));
  DesignerContext().HostApp->LogKind(&sender, text, -1, TzelKindOfLogMessage::Error);
}

}  // namespace

TfrmPromptDialog::TfrmPromptDialog(QWidget* parent)
    : TfrmDesignerTool("frmPromptDialog", N_("Prompt list"), parent) {
  setWidget(FView);
  FView->SetEmptyText(
      N_("Prompts that are asked on the computer before printing appear here, so that you can try "
         "values."));
  FPromptList.OnError = [this](auto&, TzelDBConnection& connection, const QString& message) {
    LogLookupError(*this, connection, message);
  };
  FPromptList.OnItemDblClick = [this](auto&, TZWDeShapeBase& prompt) {
    emit PromptDblClick(prompt);
  };
  FollowSurface();
  MakeMenu();
}

void TfrmPromptDialog::FollowSurface() {
  FEventClient.OnInsertShape = [this](auto&, TZWDeShapeBase& shape) { AddPrompt(shape); };
  FEventClient.OnRemoveShape = [this](auto&, TZWDeShapeBase& shape) {
    if (const auto* const prompt = dynamic_cast<TzelPrompt*>(&shape)) RemovePrompt(*prompt);
  };
  FEventClient.OnShapechange = [this](auto&, TZWDeShapeBase& shape) {
    auto* const prompt = dynamic_cast<TzelPrompt*>(&shape);
    if (!prompt || FAlreadyChanging) return;
    const QScopedValueRollback changing(FAlreadyChanging, true);
    DoPromptUpdate(*prompt);
  };
  // Only moving a prompt can change the order of the prompts.
  FEventClient.OnReorderShape = [this](auto&, TZWDeLayer& layer, int, int newIndex) {
    if (dynamic_cast<TzelPrompt*>(layer.GetItem(newIndex))) DoUpdatePrompts();
  };
  FEventClient.OnInsertLayer =
      FEventClient.OnRemoveLayer = [this](auto&, auto&) { DoUpdatePrompts(); };
}

void TfrmPromptDialog::MakeMenu() {
  auto* const menu = new QMenu(this);
  QAction* const edit =
      MakeAction(*this, {"actEditPrompt", N_("Edit prompt"), "", "document-edit"});
  menu->addAction(edit);
  const auto promptAt = [this](QPoint screenPoint) {
    const TzelCustomPromptBox* const box = FPromptList.BoxAt(screenPoint);
    return box ? box->GetPrompt() : nullptr;
  };
  QWidget* const viewport = FView->viewport();
  FView->setContextMenuPolicy(Qt::CustomContextMenu);
  connect(FView, &QWidget::customContextMenuRequested, this, [=](QPoint point) {
    const QPoint screenPoint = viewport->mapToGlobal(point);
    edit->setData(screenPoint);
    edit->setEnabled(promptAt(screenPoint) != nullptr);
    menu->popup(screenPoint);
  });
  connect(edit, &QAction::triggered, this, [this, edit, promptAt] {
    if (TzelPrompt* const prompt = promptAt(edit->data().toPoint())) emit PromptDblClick(*prompt);
  });
}

void TfrmPromptDialog::SetEditPopup(QMenu* menu) {
  FPromptList.EditPopup = menu;
}

void TfrmPromptDialog::SetObjectsDB(TzelObjectsDB* value) {
  if (value == GetObjectsDB()) return;
  if (FEventClient.Sender()) FEventClient.Sender()->UnRegisterClient(FEventClient);
  FPromptList.SetObjectsDB(value);
  if (value && value->GetSurface()) value->GetSurface()->RegisterClient(FEventClient);
  DoUpdatePrompts();
}

void TfrmPromptDialog::DoUpdatePrompts() {
  ClearPrompts();
  const TzelObjectsDB* const document = GetObjectsDB();
  for (int i = 0; document && i < document->GetLayerCount(); ++i) {
    for (const ShapePtr& shape : document->GetLayer(i)->Items()) AddPrompt(*shape);
  }
}

void TfrmPromptDialog::AddPrompt(TZWDeShapeBase& shape, int index) {
  auto* const prompt = dynamic_cast<TzelPrompt*>(&shape);
  if (!prompt || !IsListed(*prompt)) return;
  try {
    if (const TzelCompoundPromptItem* const item = prompt->CompoundPromptItem()) {
      if (!FPromptList.FindCompoundPrompt(*item)) FPromptList.AddCompoundPrompt(*item, index);
    } else if (FPromptList.IndexOf(*prompt) < 0) {
      FPromptList.Insert(index, MakePromptBox(*prompt));
    }
  } catch (const std::exception&) {
    // A prompt without a box in this window is no reason for the command that inserts it to fail.
  }
}

void TfrmPromptDialog::RemovePrompt(const TzelPrompt& prompt) {
  const TzelCustomPromptBox* const box = FPromptList.Get(FPromptList.IndexOf(prompt));
  if (!box) return;
  // If the box belongs to a compound prompt, all boxes are rebuilt, because the other parts still
  // need one.
  box->CompoundPrompt() ? DoUpdatePrompts() : FPromptList.Delete(*box);
}

void TfrmPromptDialog::DoPromptUpdate(TzelPrompt& prompt) {
  const int index = FPromptList.IndexOf(prompt);
  TzelCustomPromptBox* const box = FPromptList.Get(index);
  if (!box) return AddPrompt(prompt);
  TzelCompoundPrompt* const compound = box->CompoundPrompt();
  if (HasChanged(prompt, "CompoundPrompt") || (compound && !IsListed(prompt)))
    return DoUpdatePrompts();
  // The box of a compound prompt shows the text of its first part.
  const bool isFirst = compound && compound->PromptList().IndexOfPrompt(prompt.ID()) == 0;
  if (isFirst ? HasChanged(prompt, "Text") : IsListed(prompt) && box->Suits(prompt))
    return compound ? box->DoDisplayUpdate(prompt) : box->DoDisplayUpdate();
  FPromptList.Delete(index);
  AddPrompt(prompt, index);
}

}  // namespace orv
