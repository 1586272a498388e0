/*
 * Turns XML into trees of objects in two passes. The first creates objects and components and
 * queues each component with its node; the second, run by the call of BuildNext that finishes the
 * file, fills in the fields, so that a value may name an object further down. Templates::Find
 * sends a whole file through this onto the shelf and remembers the result by path, and Create
 * copies it. An object that names a template calls Find from inside the first pass, so an inner
 * template is finished, values and all, before it is copied. The folder list, the known templates
 * and their source files are shared by all calls.
 */
#include "engine/objects/Templates.h"

#include <algorithm>
#include <map>
#include <pugixml.hpp>
#include <set>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"

namespace {
// Later folders win, so the order in which they were added matters.
std::vector<std::string>& Folders() {
  static std::vector<std::string> folders;
  return folders;
}
// An entry can outlive its object; Find then sees an empty Ref and reads the file again.
std::map<std::string, Ref<Object>, std::less<>>& Known() {
  static std::map<std::string, Ref<Object>, std::less<>> known;
  return known;
}
// The file from which each of them was read.
std::map<std::string, std::string>& Sources() {
  static std::map<std::string, std::string> sources;
  return sources;
}

// The next Find of this path searches the folders anew. The entry leaves the map before its object
// is destroyed.
void Forget(const std::string& path) {
  Sources().erase(path);
  if (auto known = Known().extract(path); known && known.mapped()) known.mapped()->Destroy();
}

std::string FileOf(std::string_view path) {
  // The test comes before the decrement, so two folders are tried as 1, then 0, and an empty list
  // ends at once without the unsigned index wrapping.
  for (size_t i = Folders().size(); i-- > 0;)
    if (std::string file = Cat(Folders()[i], "/", path, ".xml"); Files::Exists(file)) return file;
  // An empty result means to Find and Has that there is no such template.
  return Files::Asset(Cat("templates/", path, ".xml"));
}
}  // namespace

struct ObjectFile::Data {
  std::string path, text;
  pugi::xml_document document;
  pugi::xml_node next;
  int count = 0, built = 0;

  // Fields are read when all objects exist, since they may name any of them.
  struct Pending {
    Component* component;
    pugi::xml_node node;
  };
  // The nodes are handles into `document` and the components plain pointers, so both have to live
  // until the last BuildNext has read them.
  std::vector<Pending> pending;

  void Complain(pugi::xml_node node, std::string_view what) const {
    ptrdiff_t at = std::clamp<ptrdiff_t>(node.offset_debug(), 0, ptrdiff_t(text.size()));
    LogError(Cat(path, ":", 1 + std::count(text.begin(), text.begin() + at, '\n'), ": ", what));
  }

  Object* Build(pugi::xml_node node, Object& parent);
  void Change(pugi::xml_node node, Object& object);
  void ReadPlace(pugi::xml_node node, Object& object);
  void ReadValue(pugi::xml_node at, const Field& field, void* owner, std::string_view text, Object* scope);
  void ReadFields(pugi::xml_node node, const TypeInfo& type, void* owner, Object* scope);
};

ObjectFile::ObjectFile(const std::string& path) : data_(std::make_unique<Data>()) {
  data_->path = path;
  auto text = Files::Read(path);
  if (!text) return;
  data_->text = std::move(*text);
  pugi::xml_parse_result result = data_->document.load_buffer(data_->text.data(), data_->text.size());
  if (!result) {
    auto end = data_->text.begin() + std::min<ptrdiff_t>(result.offset, ptrdiff_t(data_->text.size()));
    LogError(Cat(path, ":", 1 + std::count(data_->text.begin(), end, '\n'), ": ", result.description()));
    data_->document.reset();  // of what it has read so far
    return;
  }
  pugi::xml_node root = data_->document.document_element();
  // A Scene element is only a wrapper around its objects; with any other root, the root itself is
  // the first thing to build.
  data_->next = root.name() == std::string_view("Scene") ? root.first_child() : root;
  // Counts whatever BuildNext will step over, also nodes that turn out not to be objects, so that
  // Progress ends at exactly 1.
  for (auto node = data_->next; node; node = node.next_sibling()) ++data_->count;
}
ObjectFile::~ObjectFile() = default;

// A file that could not be read never filled the document, and one that failed to parse had it
// reset: both have no first child.
bool ObjectFile::IsRead() const { return bool(data_->document.first_child()); }
float ObjectFile::Progress() const { return data_->count ? float(data_->built) / float(data_->count) : 1; }

bool ObjectFile::BuildNext(Object& parent) {
  if (data_->next) {
    data_->Build(data_->next, parent);
    data_->next = data_->next.next_sibling();
    ++data_->built;
    // The last object falls through to the values in the same call. With three objects the calls
    // return true, true, false.
    if (data_->next) return true;
  }
  for (const Data::Pending& pending : data_->pending) {
    Component& component = *pending.component;
    // The owner travels as an untyped pointer made from a Component*, which is what ReadFields
    // casts it back to for `enabled`.
    data_->ReadFields(pending.node, component.Info(), &component, &component.object());
  }
  data_->pending.clear();
  return false;
}

Object* ObjectFile::Data::Build(pugi::xml_node node, Object& parent) {
  if (node.type() != pugi::node_element) return nullptr;
  if (node.name() != std::string_view("Object")) {
    Complain(node, Cat("expected an Object, not '", node.name(), "'"));
    return nullptr;
  }
  Object* object = nullptr;
  if (pugi::xml_attribute path = node.attribute("template")) {
    if (Object* pattern = Templates::Find(path.value())) {
      object = &pattern->Copy(&parent);
      // The copy goes by the template's name unless the node has a name of its own, which Change
      // sets afterwards.
      object->SetName(pattern->Name());
    } else {
      Complain(node, Cat("no template '", path.value(), "'"));
    }
  }
  // An unknown template still yields a plain object, so that what stands inside the node is built
  // and its own mistakes are logged too.
  if (!object) object = &Object::Create("Object", &parent);
  Change(node, *object);
  return object;
}

// What stands inside an object: new ones, and changes to those that its template has.
void ObjectFile::Data::Change(pugi::xml_node node, Object& object) {
  ReadPlace(node, object);
  // Taken before anything is added, so that objects built from this node are not mistaken for the
  // template's.
  std::vector<Object*> children = object.Children();  // the template's
  std::set<Component*> changed;
  auto take = [&](std::string_view name) -> Object* {
    if (name.find('/') != name.npos) return object.Find(name);
    auto found = std::find_if(children.begin(), children.end(),
                              [&](Object* has) { return has && has->Name() == name; });
    // A child that was found is struck from the list. Two inner objects of the same name thus
    // change the first and the second child of that name, and a third is built new.
    return found == children.end() ? nullptr : std::exchange(*found, nullptr);
  };
  for (pugi::xml_node inner : node.children()) {
    if (inner.type() != pugi::node_element) continue;
    if (inner.name() == std::string_view("Object")) {
      // An object with a template of its own is always a new one, whatever its name.
      Object* child = inner.attribute("template") ? nullptr : take(inner.attribute("name").value());
      if (child) Change(inner, *child);
      else Build(inner, object);
      continue;
    }
    const TypeInfo* type = FindComponentType(inner.name());
    if (!type || !type->create) {
      Complain(inner, Cat("no component '", inner.name(), "'"));
      continue;
    }
    Component* component = nullptr;
    object.EachComponent([&](Component& has) {
      // Only the very same type matches, and each component is taken once: with one Button in the
      // template, the first Button element changes it and the second adds another.
      if (!component && &has.Info() == type && !changed.contains(&has)) component = &has;
    });
    if (!component) component = &object.Add(*type);
    changed.insert(component);
    // Its values wait for BuildNext, when all objects of the file exist.
    pending.push_back({component, inner});
  }
}

void ObjectFile::Data::ReadPlace(pugi::xml_node node, Object& object) {
  // The comma makes sure that the type is described before its info is used, and the static does
  // it once.
  static const TypeInfo& place = (DescribeType<Place>(), typeInfo<Place>);
  for (pugi::xml_attribute attribute : node.attributes()) {
    std::string_view name = attribute.name(), value = attribute.value();
    if (name == "template") continue;
    if (name == "name") {
      // A path says which of the template's objects is changed.
      if (value.find('/') == value.npos) object.SetName(value);
    } else if (name == "active") {
      object.SetActive(value != "false");
    } else if (name == "anchor") {  // a point, or the corners between which it is stretched
      std::vector<std::string> numbers = Split(value, ' ');
      if (numbers.size() != 2 && numbers.size() != 4) Complain(node, "an anchor has 2 or 4 numbers");
      // Makes the indexes below valid after a complaint: one or three numbers become two, five
      // become four. With two, "0.5 1" is both corners; with four, "0 0 1 1" stretches from (0, 0)
      // to (1, 1).
      numbers.resize(numbers.size() < 4 ? 2 : 4);
      object.anchorMin = {float(NumberOf(numbers[0])), float(NumberOf(numbers[1]))};
      object.anchorMax = {float(NumberOf(numbers[numbers.size() - 2])), float(NumberOf(numbers.back()))};
    } else if (const Field* field = place.FindField(name)) {
      // A field finds its place from the start of a Place, and an untyped pointer can't be
      // adjusted later, so the cast has to be made here.
      ReadValue(node, *field, static_cast<Place*>(&object), value, &object);
    } else {
      Complain(node, Cat("an object has no '", name, "'"));
    }
  }
}

void ObjectFile::Data::ReadValue(pugi::xml_node at, const Field& field, void* owner, std::string_view value,
                                 Object* scope) {
  if (!field.type->Read(field.In(owner), value, scope))
    Complain(at, Cat("'", value, "' does not fit ", field.name));
  else if (Templates::check)
    if (std::string wrong = Templates::check(field, value); !wrong.empty()) Complain(at, wrong);
}

void ObjectFile::Data::ReadFields(pugi::xml_node node, const TypeInfo& type, void* owner, Object* scope) {
  for (pugi::xml_attribute attribute : node.attributes()) {
    // Records come through here as well; only a type with `create` is a component whose owner may
    // be cast to one.
    if (attribute.name() == std::string_view("enabled") && type.create) {
      static_cast<Component*>(owner)->SetEnabled(attribute.as_bool());
      continue;
    }
    const Field* field = type.FindField(attribute.name());
    if (field) ReadValue(node, *field, owner, attribute.value(), scope);
    else Complain(node, Cat(type.name, " has no field '", attribute.name(), "'"));
  }
  // Lists that this node has already begun. If the template holds a and b and the node gives c and
  // d, c clears the list and d is appended.
  std::set<const Field*> lists;
  for (pugi::xml_node inner : node.children()) {
    if (inner.type() != pugi::node_element) continue;
    const Field* field = type.FindField(inner.name());
    if (!field) {
      Complain(inner, Cat(type.name, " has no field '", inner.name(), "'"));
      continue;
    }
    void* value = field->In(owner);
    const ValueType* of = field->type;
    if (const ValueType* item = of->Item()) {  // the first one of a list takes the place of what was there
      if (lists.insert(field).second)
        if (auto* list = dynamic_cast<const ListType*>(of)) list->Clear(value);
      value = of->AddItem(value);
      of = item;
    }
    // A record is read like a component, from attributes and inner elements, and may nest;
    // anything else is the element's text.
    if (of->Record()) ReadFields(inner, *of->Record(), value, scope);
    else if (!of->Read(value, inner.text().get(), scope))
      Complain(inner, Cat("'", inner.text().get(), "' does not fit ", field->name));
  }
}

Object* Templates::Find(std::string_view path) {
  if (auto known = Known().find(path); known != Known().end() && known->second) return known->second.Get();
  std::string file = FileOf(path);
  if (file.empty()) return nullptr;
  // A template that names itself finds nothing and says so.
  static std::set<std::string, std::less<>> open;
  auto [entry, fresh] = open.emplace(path);
  if (!fresh) return nullptr;
  struct Closing {
    // Erases the path on every way out, exceptions included; otherwise it could never be read
    // again. Inner templates add to the set meanwhile, which leaves this iterator valid.
    decltype(entry) at;
    ~Closing() { open.erase(at); }
  } closing{entry};
  ObjectFile objects(file);
  if (!objects.IsRead()) return nullptr;
  // Lets RemoveFolder find what came from its folder.
  Sources()[std::string(path)] = file;
  size_t before = Stage::Shelf().ChildCount();
  while (objects.BuildNext(Stage::Shelf())) {
  }
  // Inner templates were put on the shelf too, before this one's values were read.
  for (size_t i = before; i < Stage::Shelf().ChildCount(); ++i) {
    Object& object = Stage::Shelf().Child(i);
    // Inner templates are already in Known by now, so the first new child that isn't there is this
    // file's own. With five on the shelf before, an inner template may be at 5 and this one at 6.
    if (std::none_of(Known().begin(), Known().end(), [&](auto& one) { return one.second.Get() == &object; }))
      return (Known()[std::string(path)] = object).Get();
  }
  return nullptr;
}

// Only looks for the file. Find can still return null when it is broken.
bool Templates::Has(std::string_view path) { return !FileOf(path).empty(); }

Object& Templates::Create(std::string_view path, Object* parent) {
  Object* pattern = Find(path);
  if (!pattern) throw std::runtime_error(Cat("there is no template '", path, "'"));
  return pattern->Copy(parent);
}

void Templates::AddFolder(const std::string& folder) {
  Folders().push_back(folder);
  // A template known from elsewhere may now be overridden, so each name in the folder is read
  // again when next asked for: "ui/Panel.xml" forgets "ui/Panel".
  for (const std::string& file : Files::List(folder, true)) Forget(file.substr(0, file.rfind('.')));
}

// Its files may be gone by now, or replaced by a newer download.
void Templates::RemoveFolder(const std::string& folder) {
  std::erase(Folders(), folder);
  // Runs over a copy, since Forget erases from Sources. The slash keeps folder "a/b" from matching
  // files in "a/bc".
  for (const auto& [path, file] : std::map(Sources()))
    if (file.starts_with(folder + "/")) Forget(path);
}

std::vector<std::string> Templates::Paths() {
  // Sorts the paths and lists one that several folders have only once.
  std::set<std::string> paths;
  std::vector<std::string> folders = Folders();
  for (const std::string& assets : Files::AssetFolders()) folders.push_back(assets + "/templates");
  for (const std::string& folder : folders)
    for (const std::string& file : Files::List(folder, true))
      if (file.ends_with(".xml")) paths.insert(file.substr(0, file.size() - 4));
  return {paths.begin(), paths.end()};
}
