using Zor.Engine;
using Zor.Gallery;

// Every piece of the engine on the screen, to click through. Start it with the names of pages to see only those.
Page[] pages =
[
    new ControlsPage(), new TextPage(), new ShapesPage(), new ScrollPage(), new WindowsPage(), new CanvasPage(), new WorldPage(), new StreetPage(),
    new AvatarPage(), new PanelsPage(), new FormPage(), new HudPage(),
];
Page[] wanted = [.. pages.Where(page => args.Contains(page.Name, StringComparer.OrdinalIgnoreCase))];
return GameHost.Run(new Gallery(wanted.Length > 0 ? wanted : pages), "Zor Gallery");
