#!/usr/bin/env python3
"""What the game names is there, and what is there is used.

Follows the names from the game's scenes, code and tables, and from the scenarios, through all templates.
`uses.py --list` prints what only scenarios show. Names that are put together from numbers count here with any
number; AssetsTest.cpp looks for each of them.
"""
import functools
import re
import sys
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
SOURCES = ['engine/**/*.h', 'engine/**/*.cpp', 'game/**/*.h', 'game/**/*.cpp', 'assets/database/*.json',
           'assets/scenes/*.xml', 'assets/templates/**/*.xml', 'assets/bundles/*/templates/**/*.xml',
           'tests/scenarios/**/*.txt', 'tests/play/*.cpp']
POPUP = re.compile(r'OPEN\((\w+), "([^"]+)"')
STRING = re.compile(r'"((?:[^"\\\n]|\\.)*)"')
# Where code takes a text for the whole path of a template.
LOADS = re.compile(r'(?:Templates::\w+\(|\bOpen\(|\bOPEN\(\w+, )"([^"]+)"|"((?:Prefabs?|UI)/[^"]+)"')


def without_comments(path, text):
    if path.endswith('.xml'):
        return re.sub(r'<!--.*?-->', '', text, flags=re.S)
    if path.endswith('.txt'):
        return re.sub(r'(?m)^#.*', '', text)
    return re.sub(r'("(?:[^"\\\n]|\\.)*")|//.*', lambda found: found[1] or '', text)


@functools.cache
def read_files():
    paths = {str(path.relative_to(ROOT)) for pattern in SOURCES for path in ROOT.glob(pattern)}
    return {path: without_comments(path, (ROOT / path).read_text()) for path in sorted(paths)}


def names_in(xml):
    """What a scene or template says, but for the names of its objects and pictures."""
    return set(re.findall(r'(?<![\w])(?!name=|sprite=|text=|term=|data=)\w+="([^"]+)"', xml))


class Project:
    def __init__(self, files):
        self.files = files
        self.code = self.text('engine/', 'game/')
        self.templates = {path: found[1] for path in files
                          if (found := re.search(r'/templates/(.+)\.xml$', path))}
        self.scenes = {Path(path).stem: path for path in files if path.startswith('assets/scenes/')}
        self.popups = dict(POPUP.findall(self.code))
        self.bases = dict(re.findall(r'(?m)^COMPONENT\((\w+), (\w+)\)', self.code))

        code = POPUP.sub('', self.code)
        scenes = STRING.findall(re.search(r'Scenes::SetNames\(\{(.*?)\);', code, re.S)[1])
        self.in_game = self.follow(scenes, STRING.findall(code + self.text('assets/database/')), code)
        plays = self.text('tests/scenarios/')
        scenes = re.findall(r'(?m)^scene (\w+)', plays) + re.findall(r'ShowNow\("(\w+)"', self.text('tests/play/'))
        self.in_scenarios = self.follow(scenes, re.findall(r'(?m)^open (\S+)', plays), plays) - self.in_game

    def text(self, *folders):
        return '\n'.join(text for path, text in self.files.items() if path.startswith(folders))

    def follow(self, scenes, names, calls):
        """The files of these scenes, of these templates, of the popups opened in `calls`, and all they lead to."""
        stems = {re.sub(r'\{\}|#', '', name) for name in names}
        reached = {self.scenes[scene] for scene in scenes if scene}
        reached |= {file for file, path in self.templates.items()
                    if path in stems or re.sub(r'\d+$', '', path) in stems}
        called, new = set(re.findall(r'\w+', calls)), set(reached)
        while True:
            xml = '\n'.join(self.files[file] for file in new)
            called |= set(re.findall(r'UIController\.(\w+)', xml))
            opened = {path for operation, path in self.popups.items() if operation in called}
            named = {file for source in new for name in names_in(self.files[source])
                     for file in self.files_of(name, source)}
            new = (named | {file for path in opened for file in self.files_of(path)}) - reached
            if not new:
                return reached
            reached |= new

    def files_of(self, path, source=''):
        """A bundle's file finds that bundle's templates and the game's; the game's own find any."""
        bundle = re.match(r'assets/bundles/\w+/|', source)[0]
        return [file for file in self.by_path.get(path, []) if file.startswith((bundle, 'assets/templates/'))]

    @functools.cached_property
    def by_path(self):
        files = {}
        for file, path in self.templates.items():
            files.setdefault(path, []).append(file)
        return files

    def components(self, files, made=()):
        """Those that stand in these files, with all that they build on."""
        used = set(re.findall(r'<(\w+)', '\n'.join(self.files[file] for file in files))) | set(made)
        for name in list(used):
            while name := self.bases.get(name):
                used.add(name)
        return used & self.bases.keys()

    def components_in_game(self):
        made = re.findall(r'\bAdd<(\w+)>', self.code) + re.findall(r'\b(\w+)::Instance\(\)', self.code)
        return self.components(self.in_game, made)

    def missing_templates(self):
        loaded = {whole or prefixed for whole, prefixed in LOADS.findall(self.code)}
        loaded |= set(re.findall(r'\b(?:template|life|uiTeamBadge|\w+Prefab)="([^"#]+)"', self.text('assets/')))
        stems = {re.sub(r'\d+$', '', path) for path in self.by_path}
        return {path for path in loaded if path not in self.by_path and path not in stems}

    def unused_templates(self):
        return self.templates.keys() - self.in_game - self.in_scenarios

    def unused_components(self):
        return self.bases.keys() - self.components_in_game() - self.components(self.in_scenarios)

    def strays(self):
        """Components of the game that only scenarios show, and that lie outside of game/gallery."""
        rest = ''.join(text for path, text in self.files.items()
                       if path.startswith('game/') and not path.startswith('game/gallery/'))
        only = self.components(self.in_scenarios) - self.components_in_game()
        return only & set(re.findall(r'(?m)^COMPONENT\((\w+)', rest))

    def lacking_tasks(self):
        """Daily tasks that nothing in the game counts, or that the table of words does not have."""
        kinds, value = {}, 0
        body = re.search(r'enum class DailyTask \{(.*?)\}', self.files['game/core/DailyTasks.h'], re.S)[1]
        for name, number in re.findall(r'(\w+)(?: = (\d+))?(?:,|\s*$)', body):
            kinds[name] = value = int(number or value + 1)
        counted = set(re.findall(r'AddScoreDailyTask\(DailyTask::(\w+)', self.code))
        ids = {str(kinds[name]) for name in counted}
        ids |= {id for id, name in re.findall(r'\{(\d+), DailyTask::(\w+)\}', self.code) if name in counted}
        words = (ROOT / 'assets/texts/English.json').read_text()
        return {id for id in re.findall(r'"IdTask": (\d+)', self.files['assets/database/DailyTask.json'])
                if id not in ids or f'"DailyTask/DailyName{id}"' not in words}


class UsesTest(unittest.TestCase):
    project = Project(read_files())

    def test_every_template_that_can_be_opened_is_there(self):
        self.assertEqual(self.project.missing_templates(), set())

    def test_every_template_is_used(self):
        self.assertEqual(self.project.unused_templates(), set())

    def test_every_component_is_used(self):
        self.assertEqual(self.project.unused_components(), set())

    def test_what_no_player_meets_is_in_the_gallery(self):
        self.assertEqual(self.project.strays(), set())

    def test_every_daily_task_is_counted_and_has_words(self):
        self.assertEqual(self.project.lacking_tasks(), set())

    def test_faults_are_found(self):
        files = read_files() | {
            'game/Spoiled.cpp': 'COMPONENT(Idle, Component);\nCOMPONENT(Hidden, Component);\n'
                                'COMPONENT(Shown, Component);\n'
                                'OPEN(InitNever, "Prefabs/Never", Many) OPEN(InitLost, "Prefabs/Lost", Many)\n'
                                'Templates::Create("Shop/Lost");',
            'assets/templates/Gallery/Spoiled.xml': '<Object><Shown/></Object>',
            'tests/scenarios/spoiled.txt': 'open Gallery/Spoiled',
            'assets/templates/Prefabs/Never.xml': '<Object template="Shop/Gone"><Hidden/></Object>',
            'assets/database/DailyTask.json': '{"1": [{"IdTask": 33}, {"IdTask": 34}]}'}
        spoiled, sound = Project(files), self.project
        self.assertEqual(spoiled.missing_templates() - sound.missing_templates(),
                         {'Prefabs/Lost', 'Shop/Lost', 'Shop/Gone'})
        self.assertEqual(spoiled.unused_templates() - sound.unused_templates(),
                         {'assets/templates/Prefabs/Never.xml'})
        self.assertEqual(spoiled.unused_components() - sound.unused_components(), {'Idle', 'Hidden'})
        self.assertEqual(spoiled.strays() - sound.strays(), {'Shown'})
        self.assertEqual(spoiled.lacking_tasks(), {'34'})


if __name__ == '__main__':
    if '--list' not in sys.argv:
        unittest.main()
    project = UsesTest.project
    print(*sorted(project.in_scenarios), sep='\n')
    print(*sorted(project.components(project.in_scenarios) - project.components_in_game()))
