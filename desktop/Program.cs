Console.WriteLine("The game's window is still missing: this version only builds its libraries. Run ./test to check them.");
